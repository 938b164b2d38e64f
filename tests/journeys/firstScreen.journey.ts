/*
 * Opens the app in a fresh browser and checks what comes before any wallet: that the first screen
 * appears without errors, that the app's code uses neither `Intl` nor `localeCompare` until then,
 * and that a printed address lets one browser in. Phones start on a blank page, so that a script
 * can be put in place before the app loads.
 */
import { expect, test } from 'vitest'
import { openPhone } from './support/openPhone'
import { readFirstScreen } from './support/readFirstScreen'
import { runApp } from './support/runApp'
import { createFirstAddress } from './support/startApp'

const app = await runApp()

// How soon is for `npm run bench` to say: other journeys run beside this one.
test('an empty app opens on the way in, without an error', async () => {
  const { page, errors, close } = await openPhone({ url: 'about:blank' })
  expect(await readFirstScreen(page, createFirstAddress(app.url))).toContain('Get started')
  expect(errors).toEqual([])
  await close()
})

// Its first look into them takes a browser some 40 ms.
test('the first screen needs nothing of the browser’s languages', async () => {
  const { page, close } = await openPhone({ url: 'about:blank' })
  // An init script runs before the scripts of the page, so no early use is missed.
  await page.addInitScript(() => {
    const own = Intl
    const uses: string[] = []
    const note = () => {
      const { stack = '' } = new Error('Used here')
      // What drives the browser uses them, too.
      if (stack.includes('/assets/')) uses.push(stack)
    }
    const compare = String.prototype.localeCompare
    // The getter notes the use and still hands out the real `Intl`, so the app works as usual.
    Object.defineProperty(window, 'Intl', { get: () => (note(), own) })
    String.prototype.localeCompare = function (...args: Parameters<typeof compare>) {
      note()
      return compare.apply(this, args)
    }
    const look = () => {
      // The list is copied once the text is there, so later uses don't count. Until then it looks
      // again with each frame.
      if (document.body?.innerText.includes('Get started')) Object.assign(window, { usesAtStart: [...uses] })
      else requestAnimationFrame(look)
    }
    look()
  })
  await page.goto(createFirstAddress(app.url))
  // An empty list is truthy, so the wait also ends when nothing was used.
  const uses = await page.waitForFunction(() => Reflect.get(window, 'usesAtStart'))
  expect(await uses.jsonValue()).toEqual([])
  await close()
})

test('a browser is let in by a printed address, and then for good', async () => {
  const { page, close } = await openPhone({ url: 'about:blank' })
  const notice = page.getByText('Open the printed address')
  const address = createFirstAddress(app.url)
  await page.goto(app.url)
  await notice.waitFor()
  await page.goto(address)
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(page.url()).not.toContain('#')
  const bookmark = await page.context().newPage()
  await page.close()
  // The plain address is enough now, as the new page shares the context of the one that was let
  // in.
  await bookmark.goto(app.url)
  await bookmark.getByRole('button', { name: 'Get started' }).waitFor()
  await close()

  const other = await openPhone({ url: 'about:blank' })
  await other.page.goto(address)
  await other.page.getByText('Open the printed address').waitFor()
  await other.close()
})
