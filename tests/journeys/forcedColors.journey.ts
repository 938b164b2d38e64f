/*
 * Clicks a control under forced colours and compares its pictures from before and after, so a
 * state that shows only in overridden colours fails.
 */
import { expect, test } from 'vitest'
import { runStories } from './support/runStories'

const openStory = await runStories()

test.each([
  ['Choices', '[role=radio][aria-checked=false]'],
  ['ListItem', '[role=switch]:not([aria-disabled])'],
  ['NewTabs', '[role=tab][aria-selected=false]'],
])('where the system has few colours, each state is seen: %s, %s', async (story, selector) => {
  const { page } = await openStory(story)
  await page.emulateMedia({ forcedColors: 'active', reducedMotion: 'reduce' })
  // A handle stays with its element, while the locator would no longer match once the click
  // changes the state.
  const control = await page.locator(selector).first().elementHandle()
  const look = async () => (await control?.screenshot())?.toString('base64')
  const before = await look()
  await control?.click()
  // The ring of the focus would be a difference, too.
  await page.evaluate(() => document.activeElement instanceof HTMLElement && document.activeElement.blur())
  expect(await look()).not.toBe(before)
})
