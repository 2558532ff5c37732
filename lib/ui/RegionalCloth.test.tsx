import { render } from '@testing-library/react-native'

import { RegionalCloth } from '@/lib/ui/RegionalCloth'

// In a browser one hidden cloth would otherwise blank every later one of its region.
it('names the definitions of each cloth on a page differently', async () => {
  const page = await render(
    <>
      <RegionalCloth regionKey="southAsia" primaryColor="#FF9933" />
      <RegionalCloth regionKey="southAsia" primaryColor="#FF9933" />
    </>,
  )
  const drawing = JSON.stringify(page.toJSON())
  const names = drawing.match(/"name":"cloth-[cfv]-south-asia[^"]*"/g)
  expect(new Set(names).size).toBe(6)
})
