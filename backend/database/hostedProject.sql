-- What a hosted project holds before its first migration, as far as Kesro leans on it.

create role anon nologin noinherit;
create role authenticated nologin noinherit;
create role service_role nologin noinherit bypassrls;

grant usage on schema public to anon, authenticated, service_role;
alter default privileges in schema public
  grant all on tables to anon, authenticated, service_role;
alter default privileges in schema public
  grant all on sequences to anon, authenticated, service_role;
alter default privileges in schema public
  grant all on functions to anon, authenticated, service_role;

-- Storage: who may do what with a file is decided by the policies on its row.

create schema storage;
grant usage on schema storage to anon, authenticated, service_role;

create table storage.buckets (
  id text primary key,
  name text not null unique,
  public boolean not null default false,
  file_size_limit bigint,
  allowed_mime_types text[],
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create table storage.objects (
  id uuid primary key default gen_random_uuid(),
  bucket_id text not null references storage.buckets (id),
  name text not null,
  version text not null,
  metadata jsonb not null,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  last_accessed_at timestamptz not null default now(),
  unique (bucket_id, name)
);

alter table storage.buckets enable row level security;
alter table storage.objects enable row level security;
grant all on storage.buckets, storage.objects to anon, authenticated, service_role;

-- Change feeds: every table in the publication writes its changes to a log. The log carries the
-- rows, because a notification holds no more than 8000 bytes.

create publication supabase_realtime;

create schema realtime;

create table realtime.changes (
  id bigint generated always as identity primary key,
  committed_at timestamptz not null default now(),
  table_name text not null,
  type text not null,
  record jsonb,
  old_record jsonb
);

create function realtime.log_change() returns trigger
  language plpgsql security definer set search_path = '' as $$
declare
  old_record jsonb := case when tg_op <> 'INSERT' then to_jsonb(old) end;
begin
  -- Only the key of the old row travels, unless the table was told to publish all of it and has
  -- no policies that could hide it.
  if old_record is not null and not exists (
    select from pg_catalog.pg_class
    where oid = tg_relid and relreplident = 'f' and not relrowsecurity
  ) then
    select coalesce(jsonb_object_agg(a.attname, old_record -> a.attname::text), '{}')
    into old_record
    from pg_catalog.pg_index i
    join pg_catalog.pg_attribute a on a.attrelid = i.indrelid and a.attnum = any (i.indkey)
    where i.indrelid = tg_relid and i.indisprimary;
  end if;

  insert into realtime.changes (table_name, type, record, old_record)
  values (tg_table_name, tg_op, case when tg_op <> 'DELETE' then to_jsonb(new) end, old_record);
  perform pg_catalog.pg_notify('realtime_changes', '');
  return null;
end
$$;

create function realtime.watch_published_tables() returns event_trigger
  language plpgsql security definer set search_path = '' as $$
declare
  published record;
begin
  for published in
    select schemaname, tablename
    from pg_catalog.pg_publication_tables
    where pubname = 'supabase_realtime' and schemaname = 'public'
  loop
    execute format(
      'create or replace trigger realtime_log_change after insert or update or delete on %I.%I '
      'for each row execute function realtime.log_change()',
      published.schemaname, published.tablename
    );
  end loop;
end
$$;

create event trigger realtime_watch on ddl_command_end
  when tag in ('ALTER PUBLICATION')
  execute function realtime.watch_published_tables();
