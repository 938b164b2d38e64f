/*
 * Scrolls long lists in the browser and measures where their rows end up, for a plain list, a list
 * of sections, the list of a select and tabs that share one scroll box. What counts is what is
 * drawn at a point of the window, not what is in the document, so a row that is covered or out of
 * sight fails. Positions that settle late are polled, while those that must already be right are
 * read once. Each test ends by checking that its page has reported no errors.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { runStories } from './support/runStories'

const openStory = await runStories()

/** The first row that isn't covered, in the list that stands in the middle of the window. */
const topRow = (page: Page, list: string) =>
  page.locator(list).evaluate((box) => {
    const { left, top, width } = box.getBoundingClientRect()
    // Takes the row in front at 60 points below the list's top edge. Without a row there it gives
    // undefined, and the polls try again.
    return document.elementFromPoint(left + width / 2, top + 60)?.closest('[data-row]')?.textContent
  })

test('a list shows the rows it is scrolled to, and stays still while rows above are drawn', async () => {
  const { page, errors } = await openStory('ListView')
  await page.getByRole('button', { name: 'ListView 性能测试' }).click()
  const list = page.getByTestId('tokens')
  await list.evaluate((box) => {
    // Half of the whole height has to lead to the middle of the list, rows 2500 to 2599 by the
    // pattern below. A wrong guess at the height of rows that aren't drawn yet would show here.
    box.scrollTop = box.scrollHeight / 2
  })
  await expect.poll(() => topRow(page, '[data-testid=tokens]')).toMatch(/^Token 25\d\d/)

  const moves = await list.evaluate(async (box) => {
    const nextFrame = () => new Promise((done) => requestAnimationFrame(done))
    const found = []
    // Goes up 4000 points in 40 steps, into rows that have not been drawn before. The row followed
    // is the first whose top is below the list's top edge, and it is chosen anew for each step.
    for (let step = 0; step < 40; step++) {
      const row = [...box.querySelectorAll('[data-row]')].find(
        (candidate) => candidate.getBoundingClientRect().top > box.getBoundingClientRect().top,
      )
      const before = row?.getBoundingClientRect().top ?? 0
      box.scrollBy(0, -100)
      // Two frames leave time for new rows to be drawn and for the list to make up for their real
      // heights, so that a jump falls into this step's measurement.
      await nextFrame()
      await nextFrame()
      found.push(Math.round((row?.getBoundingClientRect().top ?? 0) - before))
    }
    return found
  })
  // Forty equal moves shrink to one member. Were a row above drawn 12 points taller without being
  // made up for, a 112 would join the 100; a step that found no row would add a 0.
  expect(new Set(moves)).toEqual(new Set([100]))
  expect(errors).toEqual([])
})

test('a list of sections goes where it is sent, and moves no more once it is there', async () => {
  const { page, errors } = await openStory('SectionList')
  await page.getByRole('button', { name: 'Sunday' }).click()
  await expect.poll(() => topRow(page, '[data-testid=payments]')).toBe('Payment 25')
  // By then it has come to rest, and a second press moves nothing.
  await page.waitForTimeout(500)
  await page.getByRole('button', { name: 'Sunday' }).click()
  await page.getByTestId('payments').evaluate(async (box) => {
    // Listens before it scrolls, or the end could pass unheard. The list must then stay at the
    // top: one that still held on to Sunday would pull itself back to Payment 25.
    const ended = new Promise((done) => box.addEventListener('scrollend', done, { once: true }))
    box.scrollTop = 0
    await ended
  })
  expect(await topRow(page, '[data-testid=payments]')).toBe('Payment 1')
  expect(errors).toEqual([])
})

test.each([390, 1280])(
  'the list of a select opens at what is chosen, where the keyboard goes on, %i points wide',
  async (width) => {
    const { page, errors } = await openStory('Select', { width, height: 800 })
    await page.getByRole('button', { name: 'Number, 500' }).click()
    const isInSight = () =>
      page.getByTestId('select-item-500').evaluate((row) => {
        const { left, top, height } = row.getBoundingClientRect()
        // The point may hit something inside the row, hence contains. Outside the window
        // elementFromPoint gives null, and the answer is false.
        return row.contains(document.elementFromPoint(left + 20, top + height / 2))
      })
    await expect.poll(isInSight).toBe(true)
    // One step down from 500 must give 501, which shows that the keyboard starts at the chosen row
    // and not at the first.
    await page.keyboard.press('ArrowDown')
    await page.keyboard.press('Enter')
    await page.getByRole('button', { name: 'Number, 501' }).waitFor()
    expect(errors).toEqual([])
  },
)

/** Scrolls the tabs, and tells how far they are scrolled. */
const scrollTabs = (demo: Locator, by: number) =>
  demo.getByRole('tablist').evaluate((bar, way) => {
    // Climbs from the tabs to the nearest ancestor that scrolls up and down. With a distance of 0
    // it only reads the place, and without such an ancestor it gives undefined.
    let box = bar.parentElement
    while (box && !/auto|scroll/.test(getComputedStyle(box).overflowY)) box = box.parentElement
    box?.scrollBy(0, way)
    return box?.scrollTop
  }, by)

test('under a header that is gone each tab keeps its place', async () => {
  const { page, errors } = await openStory('NewTabs')
  const demo = page.getByTestId('demo').filter({ hasText: 'Total value' })
  const open = async (name: string) => {
    await demo.getByRole('tab', { name }).click()
    await demo.getByRole('tabpanel', { name }).waitFor()
  }
  // A list has its whole length a moment after its first rows.
  await expect.poll(async () => scrollTabs(demo, 2000 - ((await scrollTabs(demo, 0)) ?? 0))).toBe(2000)
  await open('History')
  await expect.poll(() => demo.getByText('Payment 1', { exact: true }).first().isVisible()).toBe(true)
  // Keeps the place that History really reached, to compare with after the visit to Collectibles.
  // Tokens was left at 2000 and must be found there, whatever the other tabs did to the box they
  // share.
  const collapsed = await scrollTabs(demo, 300)
  await open('Collectibles')
  await open('History')
  expect(await scrollTabs(demo, 0)).toBe(collapsed)
  await open('Tokens')
  expect(await scrollTabs(demo, 0)).toBe(2000)
  await expect.poll(() => demo.getByText('Token 36', { exact: true }).isVisible()).toBe(true)
  expect(errors).toEqual([])
})
