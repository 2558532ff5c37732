// The languages that the multilingual cloud model speaks with each region.
const LANGUAGES: Partial<Record<string, string>> = {
  'west-africa': 'en yo ha ig tw ff wo fr',
  'east-africa': 'en sw am om so rw lg',
  'southern-africa': 'en zu xh st tn af sn nd',
  'south-asia': 'en hi bn ta te mr gu ur pa',
  'southeast-asia': 'en id ms tl vi th my',
  mena: 'ar fa ur he fr en',
  'latin-america': 'es pt qu gn ay en',
  caribbean: 'en fr es ht',
  pacific: 'en mi sm to fj',
}

export function getRegionLanguages(region: string): string[] {
  return (LANGUAGES[region] ?? 'en').split(' ')
}
