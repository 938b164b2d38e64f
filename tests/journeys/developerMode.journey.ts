/*
 * Turns on developer mode, changes what it offers, and checks that the changes lose their effect
 * once it is off. A server run by the test notes the paths it is asked for, which tells whether
 * the app uses the developer's endpoint. After that come the clearing buttons, judged by the texts
 * that can still be found in the page's traces, and last a wallet that only watches an address.
 */
import { createServer } from 'node:http'
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { createWallet, passcode } from './support/createWallet'
import { fillInSend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { readTraces } from './support/readTraces'
import { runApp } from './support/runApp'

const app = await runApp({ blockTime: 1 })

/** The names of rows begin with their titles. */
const press = (page: Page, name: string) =>
  page
    .getByRole('button', { name: new RegExp(`^${name}`) })
    .last()
    .click()

const pressVersion = async (page: Page) => {
  await press(page, 'Settings')
  const version = page.getByTestId('setting-version').getByRole('button')
  // Ten presses lead to "Turn on". The helper ends there because the next step differs: a wallet
  // with a passcode asks for it, and one that only watches an address asks for a new one.
  for (let count = 0; count < 10; count += 1) await version.click()
  await press(page, 'Turn on')
}

const openDeveloperSettings = async (page: Page) => {
  await pressVersion(page)
  // Or whoever holds the unlocked phone could name a server of their own.
  await page.getByRole('dialog', { name: 'Enter your passcode' }).getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  await press(page, 'Developer')
}

/** A developer's own server, which knows nothing. */
const runServer = async () => {
  const asked: string[] = []
  const server = createServer(({ url = '' }, response) => {
    asked.push(url)
    response.writeHead(404).end()
  })
  // Port 0 lets the system choose a free port. It is known only once the server listens, so the
  // address is read after this.
  await new Promise<void>((resolve) => void server.listen(0, 'localhost', resolve))
  onTestFinished(() => void server.close())
  const address = server.address()
  return { asked, url: `http://localhost:${typeof address === 'object' && address?.port}` }
}

test('what developers have changed ends with developer mode, and what they clear is gone', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  const { asked, url } = await runServer()

  await openDeveloperSettings(page)
  const switches = page.getByRole('switch', { checked: false })
  // The locator looks afresh in each round. A switch that has been turned on is no longer among
  // the unchecked ones, so the first is the next one to press, and the loop ends at zero.
  while ((await switches.count()) > 0) await switches.first().click()
  await press(page, 'API Endpoints')
  await press(page, 'Add')
  await page.getByRole('textbox', { name: 'Name' }).fill('Mine')
  await page.getByRole('textbox', { name: 'Address' }).fill(url)
  await press(page, 'Save')
  await expect.poll(() => asked.length, { timeout: 20_000 }).toBeGreaterThan(0)
  // What is left after the filter is a request outside /wallet/, so one such path is enough to
  // fail.
  expect(asked.filter((path) => !path.startsWith('/wallet/'))).toEqual([])
  await page.getByRole('button', { name: 'Close' }).last().click()

  await press(page, 'Firmware Update')
  await page.getByRole('switch', { name: 'Take any bootloader' }).waitFor()
  await page.goBack()
  await page.getByRole('switch', { name: 'Developer mode' }).click()
  await page.getByRole('button', { name: /^Preferences/ }).waitFor()
  expect(await page.getByRole('button', { name: 'Developer' }).count()).toBe(0)
  // The history still holds the developer pages. Going forward to them must show the notice in
  // place of their settings.
  await page.goForward()
  await page.goForward()
  await page.getByText('Only in developer mode').waitFor()
  await page.goBack()
  await page.goBack()
  // Emptied in place, because the server goes on adding to this same array. From here to the end
  // of the payment it has to stay empty.
  asked.length = 0
  await page.goBack()
  await fillInSend(page, { amount: '1' })
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  expect(asked).toEqual([])
  const address = String(
    await page
      .getByText(/^0x\w{40}$/)
      .first()
      .textContent(),
  ).toLowerCase()
  await page.goBack()

  await openDeveloperSettings(page)
  await press(page, 'Crash Test with Private Key')
  await press(page, 'Crash Test with Mnemonic')
  // The two crashes are wanted. Splicing takes them out of the list, so that the check at the end
  // sees only errors that came later. The s flag lets the pattern reach over line breaks.
  expect(errors.splice(0).join()).toMatch(/private key: 5H.*mnemonic: abandon/s)
  await press(page, 'Clear App Data')
  await page.getByTestId('dev-only-password').fill('developer')
  await page.getByTestId('clear-double-confirm').click()
  const findTraces = async () => {
    const traces = (await readTraces(page)).toLowerCase()
    // Gives back those of the three texts that are still found. The traces are in lower case, and
    // so is the address, or its mixed case would never match.
    return [address, '5hue', 'abandon'].filter((text) => traces.includes(text))
  }
  // Finding the address shows that the search works and that the wallet outlasts "Clear App Data".
  // The two other texts have to be gone by now.
  expect(await findTraces()).toEqual([address])
  await press(page, 'Clear Wallets')
  await page.getByText('Success').waitFor()
  expect(await findTraces()).toEqual([])
  await page.goto(app.url)
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('nobody prepares developer mode for whoever brings the first wallet', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await press(page, 'Get started')
  await press(page, 'Add an existing wallet')
  await press(page, 'Watch an address')
  await page.getByRole('textbox').fill('0x9858EfFD232B4033E47d90003D41EC34EcaEda94')
  await press(page, 'Continue')
  await press(page, 'Confirm')
  await pressVersion(page)
  // Watching an address didn't ask for a passcode, so turning on the mode wants a new one. Closing
  // that dialog must leave the mode off.
  await page.getByText('New passcode').waitFor()
  await press(page, 'Close')
  expect(await page.getByRole('button', { name: 'Developer' }).count()).toBe(0)
  expect(errors).toEqual([])
  await close()
})
