-- When each wallet was last active. Anybody may report it, nobody may read the list.

create table public.genesis_activity (
  wallet text primary key check (wallet ~ '^[1-9A-HJ-NP-Za-km-z]{32,44}$'),
  last_active_at timestamptz not null default now()
);

alter table public.genesis_activity enable row level security;
revoke all on table public.genesis_activity from anon, authenticated;

create function public.touch_genesis_activity(p_wallet text) returns void
  language sql security definer set search_path = '' as $$
  insert into public.genesis_activity (wallet)
  values (p_wallet)
  on conflict (wallet) do update set last_active_at = now();
$$;

revoke execute on function public.touch_genesis_activity(text) from public;
grant execute on function public.touch_genesis_activity(text) to anon, authenticated;
