-- To compress a text of half a megabyte can take a tenth of a second, for which everyone waits.
ALTER TABLE leaves ALTER json SET STORAGE EXTERNAL;
