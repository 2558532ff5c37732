-- What each wallet has earned. The API server books; everybody may read the totals, which also
-- weigh votes and rank people.

create table public.user_points_cache (
  wallet_address text primary key,
  total_points integer not null default 0,
  tier text not null default 'seed',
  pts_early integer not null default 0,
  pts_predictions integer not null default 0,
  pts_accurate integer not null default 0,
  pts_social integer not null default 0,
  pts_content integer not null default 0,
  pts_referrals integer not null default 0,
  updated_at timestamptz not null default now()
);

alter table public.user_points_cache enable row level security;
revoke all on table public.user_points_cache from anon, authenticated;
grant select on table public.user_points_cache to anon, authenticated;
create policy "anybody reads the totals" on public.user_points_cache for select using (true);

-- Every award. One that says what it is for is given once; the others have no `ref`.

create table public.point_awards (
  id bigint generated always as identity primary key,
  wallet_address text not null,
  action text not null,
  ref text,
  points integer not null,
  awarded_at timestamptz not null default now(),
  unique (wallet_address, action, ref)
);

alter table public.point_awards enable row level security;
revoke all on table public.point_awards from anon, authenticated;
