/*
 * Builds a modal dialog straight from DOM elements and reports how it ended. The buttons and the
 * ground around the card both close the dialog, and the close event then removes it and calls
 * back. The variable pressed carries the choice from the click to that event.
 */
import type { AlertButton } from '@/lib/ui/alert'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'

const STYLES = {
  // The dialog fills the window and dims it itself: a `::backdrop` can't be styled from a script.
  dialog: `position: fixed; inset: 0; width: 100%; height: 100%; max-width: none; max-height: none;
    box-sizing: border-box; margin: 0; border: 0; padding: 16px; display: flex;
    align-items: center; justify-content: center; background: rgba(0, 0, 0, 0.7);
    color: ${KESRO_COLORS.textPrimary}; font: 16px/1.45 ${FONT.regular};`,
  card: `width: 100%; max-width: 360px; max-height: 100%; box-sizing: border-box; overflow: auto;
    padding: 24px 24px 12px; border-radius: 20px; background: ${KESRO_COLORS.cardDark};
    overflow-wrap: anywhere;`,
  title: `margin: 0 0 8px; font: 18px/1.35 ${FONT.semiBold};`,
  message: `margin: 0; color: ${KESRO_COLORS.textSecondary}; white-space: pre-wrap;`,
  buttons: 'display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px; margin-top: 16px;',
  button: `min-width: 64px; min-height: 48px; padding: 8px 12px; border: 0; border-radius: 12px;
    background: none; font: 16px/1.3 ${FONT.semiBold}; cursor: pointer;`,
}

/**
 * The text is set as textContent, so markup in a title or message is shown and not parsed.
 */
function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, style: string, text = '') {
  const made = document.createElement(tag)
  made.style.cssText = style
  made.textContent = text
  return made
}

/** React Native's own dialog does nothing in a browser. This one needs no part of the app to stand. */
export function systemDialog(
  title: string,
  message: string,
  buttons: readonly AlertButton[],
  onDismiss?: () => void,
): void {
  const dialog = element('dialog', STYLES.dialog)
  const card = element('div', STYLES.card)
  const row = element('div', STYLES.buttons)
  let pressed: AlertButton | undefined

  for (const button of buttons) {
    const view = element('button', STYLES.button, button.text)
    view.style.color = button.style === 'destructive' ? '#F87171' : KESRO_COLORS.gold
    if (button.style === 'cancel') view.style.color = KESRO_COLORS.textSecondary
    view.addEventListener('click', () => {
      // Must be set before closing: the close handler reads it to tell a button from a dismissal.
      pressed = button
      dialog.close()
    })
    row.append(view)
  }

  card.append(element('h2', STYLES.title, title))
  if (message) card.append(element('p', STYLES.message, message))
  card.append(row)
  dialog.append(card)
  dialog.setAttribute('role', 'alertdialog')
  dialog.setAttribute('aria-label', [title, message].filter(Boolean).join('. '))
  // The dialog covers the window, so a click beside the card has the dialog itself as its target.
  // Clicks within the card bubble up with another target and leave it open.
  dialog.addEventListener('click', (event) => event.target === dialog && dialog.close())
  // Escape ends here too, with nothing pressed, and so counts as a dismissal. The element goes
  // first, so a callback that opens another dialog doesn't find this one still in the page.
  dialog.addEventListener('close', () => {
    dialog.remove()
    if (pressed) pressed.onPress?.()
    else onDismiss?.()
  })
  document.body.append(dialog)
  // It throws on an element that is not in the document, so the append has to come first.
  dialog.showModal()
}
