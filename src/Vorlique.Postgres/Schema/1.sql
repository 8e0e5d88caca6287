-- Every text is bytea: that sorts by code point whatever the database's locale, and may hold NUL. Paths are those of RowKey.

-- An index entry holds 2,704 bytes and a legal path can be longer, so indexes keep its head and queries check the rest.
CREATE FUNCTION head(bytea) RETURNS bytea IMMUTABLE RETURN substr($1, 1, 1000);

-- The first text after all the rows of a subtree.
CREATE FUNCTION past(node bytea) RETURNS bytea IMMUTABLE RETURN set_byte(node, length(node) - 1, 2);

CREATE FUNCTION same(stored bytea, sought bytea) RETURNS boolean IMMUTABLE RETURN head(stored) = head(sought) AND stored = sought;

CREATE FUNCTION within(stored bytea, low bytea, high bytea) RETURNS boolean IMMUTABLE
RETURN head(stored) BETWEEN head(low) AND head(high) AND stored >= low AND stored < high;

CREATE FUNCTION inside(stored bytea, node bytea) RETURNS boolean IMMUTABLE RETURN within(stored, node, past(node));

CREATE TABLE leaves (path bytea NOT NULL, arrays bigint NOT NULL, json bytea NOT NULL) WITH (fillfactor = 90);
CREATE INDEX ON leaves (head(path));

CREATE TABLE ranks (child bytea NOT NULL, field bytea NOT NULL, place bytea NOT NULL);
CREATE INDEX ON ranks (head(child));
CREATE INDEX ON ranks (head(place));

CREATE TABLE journal (list bytea NOT NULL, key bytea NOT NULL, added boolean NOT NULL, time bigint NOT NULL, id bigserial PRIMARY KEY);
CREATE INDEX ON journal (head(list), id);

-- The lease is that of the server which wrote the record last.
CREATE TABLE records (kind int NOT NULL, key bytea NOT NULL, owner bytea NOT NULL, value bytea NOT NULL, lease int NOT NULL);
CREATE UNIQUE INDEX ON records (sha256(key), kind);
CREATE INDEX ON records (kind, owner);

CREATE TABLE feed (
    lease int NOT NULL, news bytea NOT NULL,
    xid xid8 NOT NULL DEFAULT pg_current_xact_id(), time timestamptz NOT NULL DEFAULT clock_timestamp());
CREATE INDEX ON feed (xid);
CREATE INDEX ON feed (time);

-- A lease is a number that a server's connection keeps locked, so it ends with the connection.
CREATE SEQUENCE leases AS int CYCLE;
CREATE VIEW live_leases AS
SELECT objid::int AS lease FROM pg_locks
WHERE locktype = 'advisory' AND (classid, objsubid) = (1, 2)
    AND database = (SELECT oid FROM pg_database WHERE datname = current_database());

CREATE FUNCTION first_leaf(low bytea, high bytea) RETURNS SETOF leaves STABLE LANGUAGE sql
AS 'SELECT * FROM leaves WHERE within(path, low, high) ORDER BY head(path), path LIMIT 1';

CREATE FUNCTION last_leaf(low bytea, high bytea) RETURNS SETOF leaves STABLE LANGUAGE sql
AS 'SELECT * FROM leaves WHERE within(path, low, high) ORDER BY head(path) DESC, path DESC LIMIT 1';

-- The children of a node in key order, found by jumping from subtree to subtree.
CREATE FUNCTION children_by_key(parent bytea, low bytea, high bytea, from_end boolean, most int) RETURNS SETOF bytea
STABLE LANGUAGE plpgsql AS $$
DECLARE
    child bytea;
BEGIN
    FOR taken IN 1 .. most LOOP
        IF from_end THEN
            SELECT path INTO child FROM last_leaf(low, high);
        ELSE
            SELECT path INTO child FROM first_leaf(low, high);
        END IF;
        EXIT WHEN child IS NULL OR child = parent;
        child := substr(child, 1, length(parent) + position('\x01'::bytea IN substr(child, length(parent) + 1)));
        RETURN NEXT child;
        IF from_end THEN high := child; ELSE low := past(child); END IF;
    END LOOP;
END $$;

-- The same in the order of an index, between two places.
CREATE FUNCTION children_by_rank(parent bytea, low bytea, high bytea, from_end boolean, most int) RETURNS SETOF bytea
STABLE LANGUAGE sql AS $$
    (SELECT child FROM ranks WHERE from_end AND within(place, low, high) ORDER BY head(place) DESC, place DESC LIMIT most)
    UNION ALL
    (SELECT child FROM ranks WHERE NOT from_end AND within(place, low, high) ORDER BY head(place), place LIMIT most)
$$;

-- Which of the ancestors that a node shares with a leaf are arrays.
CREATE FUNCTION shared_arrays(node bytea, leaf bytea, arrays bigint) RETURNS bigint IMMUTABLE LANGUAGE plpgsql AS $$
DECLARE
    shared int := 0;
BEGIN
    FOR i IN 0 .. least(length(node) - 1, length(leaf)) - 1 LOOP
        EXIT WHEN arrays = 0 OR get_byte(node, i) <> get_byte(leaf, i);
        shared := shared + (get_byte(node, i) = 1)::int;
    END LOOP;
    RETURN coalesce(arrays, 0) & ((1::bigint << shared) - 1);
END $$;

-- Replaces a node. Its two neighbours know whether an ancestor is a leaf, which has to go, and which ancestors are arrays.
CREATE FUNCTION replace_node(node bytea, paths bytea[], masks bigint[], texts bytea[]) RETURNS void LANGUAGE plpgsql AS $$
DECLARE
    shard bytea := substr(node, 1, 2);
    before record;
    after record;
    inherited bigint := 0;
BEGIN
    SELECT path, arrays INTO before FROM last_leaf(shard, node);
    SELECT path, arrays INTO after FROM first_leaf(node, past(shard));
    IF before.path = substr(node, 1, length(before.path)) THEN
        DELETE FROM leaves WHERE same(path, before.path);
    END IF;
    IF after.path < past(node) THEN
        DELETE FROM leaves WHERE inside(path, node);
    END IF;
    IF before.arrays <> 0 OR after.arrays <> 0 THEN
        inherited := shared_arrays(node, coalesce(before.path, ''), before.arrays)
            | shared_arrays(node, coalesce(after.path, ''), after.arrays);
    END IF;
    INSERT INTO leaves SELECT path, mask | inherited, json FROM unnest(paths, masks, texts) AS leaf(path, mask, json);
END $$;
