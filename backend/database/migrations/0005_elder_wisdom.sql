-- What people of the regions have taught the Elders. Anybody may send something in, unsigned, and it
-- ends up in the Elders' mouths: so nothing is given out before somebody has read it.

create table public.elder_wisdom (
  id bigint generated always as identity primary key,
  content text not null check (char_length(content) between 20 and 500),
  region text not null check (
    region in (
      'westAfrica', 'eastAfrica', 'southernAfrica', 'latinAmerica', 'southAsia',
      'southeastAsia', 'mena', 'caribbean', 'pacific'
    )
  ),
  wallet text check (wallet ~ '^[1-9A-HJ-NP-Za-km-z]{32,44}$'),
  is_reviewed boolean not null default false,
  sent_at timestamptz not null default now()
);

alter table public.elder_wisdom enable row level security;
revoke all on table public.elder_wisdom from anon, authenticated;

insert into public.elder_wisdom (region, content, is_reviewed) values
  ('westAfrica', 'Send money home on a weekday morning: village agents run out of cash by Friday.', true),
  ('westAfrica', 'When the naira falls, the price of bread follows after about three weeks.', true),
  ('eastAfrica', 'To start a business, sell to one street first, and learn the name of every customer.', true),
  ('southernAfrica', 'A savings club works best when the members eat together on the day of the payout.', true),
  ('latinAmerica', 'Save in pesos for this month, and in something steadier for next year.', true),
  ('southAsia', 'Keep gold for the daughter’s education and not for the wedding guests.', true),
  ('southeastAsia', 'Before a typhoon, charge every phone and fill every pot with water.', true),
  ('mena', 'Ask the price in three shops, and buy in the one where they offered you tea.', true),
  ('caribbean', 'Crypto or cash, a stranger who is in a hurry for your money is a thief.', true),
  ('pacific', 'Plant the breadfruit away from the shore: the salt climbs higher every year.', true);
