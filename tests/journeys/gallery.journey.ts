/*
 * Walks through the stories of the gallery in a light and a dark phone at once, and checks what
 * developer mode opens up. `openAllStories` gathers faults as text instead of stopping at the
 * first, so a failure names them all. For each story, two helpers look at the page from within,
 * and the errors gathered up to then are put down to it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { turnOnDeveloperMode } from './support/turnOnDeveloperMode'
import { unlock } from './support/unlock'

const app = await runApp()

/** What is pressed has to be at least 44 points high and wide, or take presses around it. */
const findSmallTargets = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll('.kit-pressable, input, textarea')]
      .filter((element) => element.checkVisibility({ visibilityProperty: true }))
      // A link within a text is as high as its line.
      .filter((element) => !element.matches('[tabindex="-1"], [role=link], [aria-disabled=true]'))
      .flatMap((element) => {
        const { width, height } = element.getBoundingClientRect()
        const around = getComputedStyle(element, '::after')
        // A side that reaches outwards has a negative inset, so subtracting it adds to the size:
        // 24 wide with -10 left and -10 right gives 44, which is enough.
        const slop = (sides: string[]) =>
          around.position === 'absolute'
            ? sides.reduce((sum, side) => sum - parseFloat(around.getPropertyValue(side)), 0)
            : 0
        const target = [width + slop(['left', 'right']), height + slop(['top', 'bottom'])]
        const name = element.textContent || element.getAttribute('aria-label')
        // Rounding lets 43.5 pass as 44, and one side that is too short is enough for a fault.
        return target.some((side) => Math.round(side) < 44) ? [`${name}: ${target.join(' x ')}`] : []
      }),
  )

const hasEmptyDemo = (page: Page) =>
  page.getByTestId('demo').evaluateAll((demos) =>
    demos.some((demo) => {
      // A drawing without text counts as content too, but a demo without height is empty whatever
      // it holds.
      const hasContent = demo.textContent || demo.querySelector('svg, img, canvas, video, iframe, input')
      return !hasContent || demo.clientHeight === 0
    }),
  )

/** One is there to be filled, the other draws elsewhere. */
const mayBeEmpty = ['Playground', 'Portal']

/** What this start doesn't have, which the story says. */
const isMissingService = (error: string) => error.startsWith('Failed to load resource')

/** Gives what is wrong with the stories. */
async function openAllStories(colorScheme: 'light' | 'dark'): Promise<string[]> {
  const { page, errors, close } = await openPhone({ url: app.url, colorScheme, reducedMotion: 'reduce' })
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  await turnOnDeveloperMode(page)
  await page.goto(new URL('/gallery', app.url).href)
  const rows = page.getByTestId('select-item-')
  await rows.first().waitFor()
  const faults: string[] = []
  // The names are read once as plain text, as the rows go away when a story opens. Each name is
  // both the button's label and the end of the address.
  for (const story of await rows.allTextContents()) {
    await page.getByRole('button', { name: story, exact: true }).click()
    await page.waitForURL(`**/gallery/${story}`)
    if (!mayBeEmpty.includes(story)) {
      // Waits for it to be attached, not visible: a demo without height is never visible, and
      // would end in a timeout instead of a named fault.
      await page.getByTestId('demo').first().waitFor({ state: 'attached' })
      if (await hasEmptyDemo(page)) faults.push(`${story} is empty`)
    }
    for (const target of await findSmallTargets(page)) faults.push(`${story}, ${target}`)
    await page.goBack()
    // `splice(0)` empties the shared list, so no error is reported again for the next story.
    // Errors from the start fall to the first one.
    for (const error of errors.splice(0)) {
      if (!isMissingService(error)) faults.push(`${story}, ${error}`)
    }
  }
  await close()
  return faults
}

test('each story opens in both themes, shows something and can be pressed', async () => {
  expect(await Promise.all([openAllStories('light'), openAllStories('dark')])).toEqual([[], []])
}, 240_000)

test('the developer tab, and what acts on wallets, are there in developer mode only', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  const open = (path: string) => page.goto(new URL(path, app.url).href)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await open('/gallery/Lock')
  await page.getByText('Only in developer mode').waitFor()
  // `count` doesn't wait, so the notice has to be there first, or 0 would only mean that the page
  // is still loading.
  expect(await page.getByRole('button', { name: 'Lock now' }).count()).toBe(0)
  await press('Back')
  await page.getByRole('button', { name: 'ListItem' }).waitFor()
  expect(await page.getByRole('button', { name: 'Lock', exact: true }).count()).toBe(0)

  await open('/')
  await createWallet(page)
  await turnOnDeveloperMode(page)
  await open('/developer')
  await unlock(page)
  await press('Gallery')
  await press('Lock')
  await page.waitForURL('**/gallery/Lock')
  await page.getByRole('button', { name: 'Lock now' }).waitFor()
  // Twice back: from the story to the gallery, and from there to the developer page.
  await page.goBack()
  await page.goBack()
  await page.getByRole('button', { name: 'TestRefresh: Account 1' }).waitFor()
  expect(errors).toEqual([])
  await close()
})
