import { test } from 'node:test'

import { usePlace } from './person'

const place = usePlace()

const SCRIPTS_OF_THE_PAGE = 3

// Whichever file of a screen fails, those that came must still be fit to run.
for (const failing of [1, 2, 3]) {
  test(`a screen whose file ${failing} did not load comes with the next try`, async () => {
    const { context } = await place.arrive()
    const page = await context.newPage()
    let asked = 0
    await page.route('**/_expo/static/js/**', (route) =>
      ++asked === SCRIPTS_OF_THE_PAGE + failing ? route.abort() : route.continue(),
    )
    await page.goto(`${place.url}/region`)
    await page.getByRole('button', { name: 'Try again' }).click()
    await page.getByText('Choose Your Region').waitFor()
  })
}
