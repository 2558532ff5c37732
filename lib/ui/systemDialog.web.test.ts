/*
 * Opens the browser dialog, leaves it by a button or by a click beside the card, and checks that
 * one callback is heard and the element is gone.
 */
import { systemDialog } from '@/lib/ui/systemDialog'

// The test's browser knows the element, but not how to open it.
beforeAll(() => {
  // Closing has to fire the event, because systemDialog removes the element and calls back from
  // there.
  const close = function (this: HTMLElement) {
    this.dispatchEvent(new Event('close'))
  }
  Object.assign(HTMLElement.prototype, { showModal() {}, close })
})

it.each([
  ['a button', 'button:last-child', ['sent']],
  ['the ground beside it', 'dialog', ['dismissed']],
])('ends once, by %s', (_case, target, ending) => {
  const heard: string[] = []
  // The tags in the title must show up as letters, not as bold text.
  systemDialog(
    'Send <b>2 SOL</b>?',
    '',
    [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Send', onPress: () => heard.push('sent') },
    ],
    () => heard.push('dismissed'),
  )
  expect(document.querySelector('h2')?.textContent).toBe('Send <b>2 SOL</b>?')
  document.querySelector<HTMLElement>(target)?.click()
  expect(heard).toEqual(ending)
  expect(document.querySelector('dialog')).toBeNull()
})
