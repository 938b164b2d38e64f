/*
 * Drives the settings pages of the built app in a browser: preferences, passcode, custom networks
 * and the reset. The app and a second chain start once, when the module loads, and serve all the
 * tests, while each test opens its own phone and creates its own wallet. The helpers build on one
 * another: openSettings calls openWallet, and both hand back the phone, whose collected errors
 * must be empty before the test closes it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet, passcode } from './support/createWallet'
import { expectNoTraces } from './support/expectNoTraces'
import { leaveFor } from './support/leaveFor'
import { openPhone } from './support/openPhone'
import { readTraces } from './support/readTraces'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const chainId = 900
const otherChain = await runChain({ chainId })
const app = await runApp()

/** The names of rows begin with their titles. */
const press = (page: Page, title: string) =>
  page.getByRole('button', { name: new RegExp(`^${title}`) }).click()

/**
 * The light colour scheme is fixed here, so that a test can tell a dark background from the one it
 * started with.
 */
const openWallet = async () => {
  const phone = await openPhone({ url: app.url, colorScheme: 'light' })
  await createWallet(phone.page, { isBackedUp: false })
  return phone
}

/**
 * The section must be the beginning of a button's name in English, since the wallet has just been
 * created and no other language chosen.
 */
const openSettings = async (section: string) => {
  const phone = await openWallet()
  await press(phone.page, 'Settings')
  await press(phone.page, section)
  return phone
}

test('another language leaves the wallet open, and is still there after a reload, like theme and currency', async () => {
  const { page, errors, close } = await openSettings('Preferences')
  const background = () => page.evaluate(() => getComputedStyle(document.body).backgroundColor)
  // Taken before the theme changes: the later checks compare with this colour, and so need no
  // fixed value for dark.
  const light = await background()
  await press(page, 'Theme')
  await page.getByRole('radio', { name: 'Dark' }).click()
  // The click can return before the new style is applied, hence the polling.
  await expect.poll(background).not.toBe(light)
  await press(page, 'Currency')
  await page.getByRole('radio', { name: 'EUR' }).click()
  await page.goBack()
  await page.getByRole('button', { name: 'Currency EUR' }).waitFor()

  // From the choice of Deutsch on, the buttons, tabs and headings must be looked up by their
  // German names.
  await press(page, 'Language')
  await page.getByRole('radio', { name: 'Deutsch' }).click()
  await page.getByRole('heading', { name: 'Allgemein' }).waitFor()
  await page.getByRole('button', { name: 'Währung EUR' }).waitFor()
  // Who uses a keyboard or a screen reader goes on from there.
  await page.getByRole('button', { name: 'Sprache Deutsch' }).and(page.locator(':focus')).waitFor()
  await page.goBack()
  await page.goBack()
  await page.getByRole('tab', { name: 'Verlauf' }).click()
  await page.reload()
  await page.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  // The German tab name shows two things at once: the passcode was accepted, and the language
  // outlived the reload.
  await page.getByRole('tab', { name: 'Verlauf' }).waitFor()
  expect(await background()).not.toBe(light)
  await press(page, 'Einstellungen')
  await press(page, 'Allgemein')
  await page.getByRole('button', { name: 'Währung EUR' }).waitFor()
  await expectNoTraces(page)

  // Also before any of the app's code is there.
  const start = await page.context().newPage()
  // With the requests for assets aborted, a background that isn't light must come from what the
  // browser gets without them.
  await start.route('**/assets/**', (route) => route.abort())
  await start.goto(app.url)
  expect(await start.evaluate(() => getComputedStyle(document.body).backgroundColor)).not.toBe(light)
  expect(errors).toEqual([])
  await close()
})

test('a flick scrolls the page that a tap on the same spot has just opened', async () => {
  // The window is this low so that the opened page is longer than it and can be scrolled.
  const { page, errors, close } = await openPhone({ url: app.url, viewport: { width: 390, height: 280 } })
  await createWallet(page)
  await press(page, 'Settings')
  const section = page.getByRole('button', { name: /^Preferences/ })
  // A trial click does Playwright's checks without clicking, and these scroll the button into
  // view. The box measured next is therefore where the tap will land.
  await section.click({ trial: true })
  const { y = 0 } = (await section.boundingBox()) ?? {}
  // Playwright's touchscreen offers a tap but no movement, so the flick is sent through the
  // DevTools protocol, which ties this test to Chromium.
  const driver = await page.context().newCDPSession(page)
  // A touchEnd is sent without places, as the protocol wants an empty list of points once the
  // finger is lifted.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    driver.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: places.map((place) => ({ x: 195, y: place })),
    })
  await page.touchscreen.tap(195, y + 20)
  const row = page.getByRole('button', { name: /^Language/ })
  // Measuring waits until the row exists, so the flick can't begin before the tap has opened the
  // page.
  const before = await row.boundingBox()
  await touch('touchStart', y + 20)
  // The finger moves up in steps of 10: with y at 100 it starts at 120 and passes 110, 100, 90, 80
  // and 70 to end at 60.
  for (const way of [10, 20, 30, 40, 50, 60]) await touch('touchMove', y + 20 - way)
  await touch('touchEnd')
  // Content follows the finger upwards, so a smaller y means that the page has scrolled.
  expect((await row.boundingBox())?.y).toBeLessThan(before?.y ?? 0)
  expect(errors).toEqual([])
  await close()
})

test('in a wide window Back leads from section to section, and then out of the settings', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, viewport: { width: 1280, height: 800 } })
  await createWallet(page, { isBackedUp: false })
  const home = page.url()
  // Section names also occur on buttons, so the heading is what tells which section is open.
  const isShown = (section: string) =>
    page.getByRole('heading', { name: section, exact: true }).waitFor({ state: 'visible' })
  await press(page, 'Settings')
  await isShown('Preferences')
  await press(page, 'About')
  await isShown('About')
  // This call returns before the page has changed, so the wait for the heading that follows is
  // what sees the result. The first step undoes the choice of About, the second the opening of the
  // settings.
  await page.evaluate(() => history.back())
  await isShown('Preferences')
  await page.evaluate(() => history.back())
  await page.waitForURL(home)
  expect(errors).toEqual([])
  await close()
})

test('a phone leads to the referral programme, also who isn’t logged in', async () => {
  const { page, errors, close } = await openSettings('About')
  await press(page, 'Refer a friend')
  await page.getByText('Bring your friends along').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('only who knows the old passcode can change it', async () => {
  const { page, errors, close } = await openSettings('Security')
  const newPasscode = '246813'
  // A locator is looked up anew at each use, so this one serves for every passcode dialog that the
  // test opens.
  const question = page.getByRole('dialog', { name: 'Enter your passcode' })
  await press(page, 'Change passcode')
  await question.getByRole('textbox').focus()
  await page.keyboard.type('111111')
  await question.getByText('Incorrect. Try again.').waitFor()
  // No new focus is needed here: after a wrong passcode the same field takes the next attempt.
  await page.keyboard.type(passcode)
  await page.getByText('New passcode').waitFor()
  // The right old passcode has just been accepted. Offered again as the new one, it is refused,
  // and Close then gives up the change, so the old one still holds below.
  await page.keyboard.type(passcode + passcode)
  await page.getByText('Choose one that differs').waitFor()
  await press(page, 'Close')

  // Where the app locks late, whoever picks up the phone mustn't find the change half done.
  await press(page, 'Auto-lock')
  await page.getByText('After 4 hours').click()
  await question.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  await question.waitFor({ state: 'detached' })
  await page.goBack()
  await press(page, 'Change passcode')
  await question.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  await page.getByText('New passcode').waitFor()
  // The app itself stays open during this absence, as the next press works without unlocking. So
  // what has gone is the half-done change, and the old passcode is asked for again.
  await leaveFor(page, 5)
  await page.getByText('New passcode').waitFor({ state: 'detached' })
  await page.clock.resume()

  await press(page, 'Change passcode')
  await question.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  await page.getByText('New passcode').waitFor()
  // The entry and its repetition are typed in one go, 246813246813, with no click between them.
  await page.keyboard.type(newPasscode + newPasscode)
  await page.getByText('Passcode set').waitFor()
  await expectNoTraces(page, [newPasscode])

  await page.reload()
  await page.getByRole('textbox').focus()
  // Both directions are checked after the reload: the old passcode no longer opens the wallet, and
  // the new one does.
  await page.keyboard.type(passcode)
  await page.getByText('Incorrect. Try again.').waitFor()
  await page.keyboard.type(newPasscode)
  await page.getByRole('tab', { name: 'History' }).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('a network is added under the chain id that its node tells, and keeps that id until it is deleted', async () => {
  const { page, errors, close } = await openWallet()
  const save = () => page.getByRole('button', { name: 'Save' }).click()
  await press(page, 'Local test chain')
  await press(page, 'Add network')
  await page.getByLabel('Network name').fill('Mine')
  await page.getByLabel('RPC address').fill(otherChain.url)
  await page.getByLabel('Currency symbol').fill('COIN')
  // The node runs with chain id 900, so 0x1 contradicts it, and saving ends in a message that
  // names the real id.
  await page.getByLabel('Chain ID').fill('0x1')
  await save()
  await page.getByText(`belongs to the network with chain ID ${chainId}`).waitFor()
  await page.getByLabel('Chain ID').fill('')
  // A thief's coins would look like real ones there.
  await page.getByLabel('Network name').fill('Ethereum')
  // With the id left empty the node's own answer counts, so what holds up this attempt is the
  // name. Cancel leads back to the form, where the name can still be changed.
  await save()
  const warning = page.getByText('Ethereum is the name of another network')
  await warning.waitFor()
  await press(page, 'Cancel')
  await warning.waitFor({ state: 'detached' })
  await page.getByLabel('Network name').fill('Mine')
  await save()
  await page.getByText('COIN').first().waitFor()

  await press(page, 'Settings')
  await press(page, 'Networks')
  await press(page, 'Custom networks')
  await press(page, 'Mine')
  // The id was never typed successfully: 900 came from the node, and the form shows it in decimal.
  expect(await page.getByLabel('Chain ID').inputValue()).toBe(`${chainId}`)
  expect(await page.getByLabel('Chain ID').isEditable()).toBe(false)
  await page.getByLabel('Network name').fill('Ethereum')
  await save()
  // Here the taken name is kept on purpose, by confirming in the dialog instead of cancelling.
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click()
  // Now that the network shares its name with another, its row is found by the id in front, as 900
  // Ethereum.
  await press(page, `${chainId} Ethereum`)
  await press(page, 'Delete network')
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await page.getByText('No custom networks').waitFor()

  // The home page can't stay on it.
  await page.goto(app.url)
  // Loading the page anew locks the wallet, so the passcode comes before the home page, which must
  // then show another network than the deleted one.
  await page.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  await page.getByRole('button', { name: 'Local test chain' }).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('a reset leaves nothing behind and ends on the first page', async () => {
  const { page, errors, close } = await openSettings('App data')
  const account = /hd-1--/
  // The pattern has to match before the reset, or its absence afterwards would prove nothing.
  expect(await readTraces(page)).toMatch(account)
  await press(page, 'Clear data')
  await press(page, 'Reset app')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: 'Reset', exact: true }).click()
  // The first page shows that the reset is through. Reading the traces earlier could still find
  // the account.
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(await readTraces(page)).not.toMatch(account)
  await expectNoTraces(page)
  expect(errors).toEqual([])
  await close()
})
