-- The region that each wallet last chose. Anybody may report a pair, nobody may read the list.

create table public.account_regions (
  wallet text primary key check (wallet ~ '^[1-9A-HJ-NP-Za-km-z]{32,44}$'),
  region text not null check (
    region in (
      'westAfrica', 'eastAfrica', 'southernAfrica', 'latinAmerica', 'southAsia',
      'southeastAsia', 'mena', 'caribbean', 'pacific'
    )
  ),
  updated_at timestamptz not null default now()
);

alter table public.account_regions enable row level security;
revoke all on table public.account_regions from anon, authenticated;

create function public.set_account_region(p_wallet text, p_region text) returns void
  language sql security definer set search_path = '' as $$
  insert into public.account_regions (wallet, region)
  values (p_wallet, p_region)
  on conflict (wallet) do update set region = excluded.region, updated_at = now();
$$;

revoke execute on function public.set_account_region(text, text) from public;
grant execute on function public.set_account_region(text, text) to anon, authenticated;
