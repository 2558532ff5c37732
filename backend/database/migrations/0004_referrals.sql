-- Who was invited by whom. Only the API server touches it.

create table public.referrals (
  referee text primary key,
  referrer text not null check (referrer <> referee),
  referred_at timestamptz not null default now(),
  last_active_at timestamptz
);

alter table public.referrals enable row level security;
revoke all on table public.referrals from anon, authenticated;
