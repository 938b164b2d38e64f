/*
 * Tries the send form with wrong, unclear and late input, and checks both what it says and where
 * it says it. All tests use one app whose new wallets hold 100 ETH, which is why 100.5 is too much
 * and 25% is 25. `isOff` tells whether Next can be pressed, and positions are measured in the
 * page, as texts alone don't show that something moved or is cut off. Where names are looked up, a
 * route answers in place of the server, so the result is known beforehand.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import { startAnvil } from '../../device-host/chains/evm/anvil/startAnvil'
import { addNetwork } from './support/addNetwork'
import { createWallet } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ blockTime: 1 })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/**
 * Gives the attribute's text, or null without one. So the tests compare with the string "true",
 * and "not true" covers both ways of being on.
 */
const isOff = (page: Page) => page.getByRole('button', { name: 'Next' }).getAttribute('aria-disabled')

test('what is wrong with a send stands at its field, and the whole balance is sent only when it is meant', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await fillInSend(page, { to: '0x1234', amount: '100.5' })
  await page.getByText('Invalid address').waitFor()
  await page.getByText('Not enough ETH').waitFor()
  expect(await isOff(page)).toBe('true')

  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByText('Invalid address').waitFor({ state: 'detached' })
  // The recipient is right now, but the amount is still too high: one error is enough to keep Next
  // off.
  expect(await isOff(page)).toBe('true')
  await page.getByText('Max').click()
  await page.getByText('Not enough ETH').waitFor({ state: 'detached' })
  await press(page, 'Next')
  // Less than the 100 in the wallet, because the fee has to be paid from the same coins.
  await page.getByText(/99\.99\d* ETH/).waitFor()

  await press(page, 'Back')
  // A typed amount must end the choice of Max. If that were kept, the confirmation would still
  // show some 99.99 instead of 0.1.
  await page.getByRole('textbox', { name: 'Amount' }).fill('0.1')
  await press(page, 'Next')
  await page.getByText('-0.1 ETH').waitFor()
  await page.getByText(friend).last().waitFor()
  expect(errors).toEqual([])
  await close()
})

test('what comes late about a recipient moves nothing that is about to be pressed', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await page.route('**/resolve-name*', (route) =>
    route.fulfill({ json: { code: 0, data: { names: [{ value: friend }] } } }),
  )
  await page.route('**/account/badges*', (route) =>
    route.fulfill({ json: { code: 0, data: { interacted: EServerInteractedStatus.TRUE } } }),
  )
  await createWallet(page)
  // The form doesn't slide in while places are read.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await fillInSend(page, { amount: '1' })
  // "Max" stands below the recipient, so any line that pushes its way in above shows as a change
  // of its top edge.
  const readTop = async () => (await page.getByText('Max').boundingBox())?.y
  // The first entry of a row is typed, and the others are the texts that have to appear after it.
  for (const [recipient, ...late] of [
    ['friend.eth', '0x7099…79C8', 'You’ve sent to this address before.'],
    ['0x1234', 'Invalid address for this network'],
  ]) {
    await page.getByRole('textbox', { name: 'Recipient' }).fill(recipient)
    // Read right after typing, before the texts are waited for; a later reading could already
    // include the shift.
    const top = await readTop()
    for (const text of late) await page.getByText(text).waitFor()
    // The recipient is in both lists so that a failure names the row it belongs to.
    expect([recipient, await readTop()]).toEqual([recipient, top])
  }
  expect(errors).toEqual([])
  await close()
})

test('what can be two amounts is asked about, and all digits can be seen, also at 200% zoom', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  // A comma can part thousands or decimals: this is 1234 or 1.234. Next stays off until one is
  // chosen.
  await fillInSend(page, { amount: '1,234' })
  await page.getByText('Which amount do you mean?').waitFor()
  expect(await isOff(page)).toBe('true')
  await press(page, '1.234')
  await expect.poll(() => isOff(page)).not.toBe('true')

  const field = page.getByRole('textbox', { name: 'Amount' })
  // Eighteen decimals, as many as ETH has, make this the longest kind of fraction the field has to
  // show.
  await field.fill('12.345678901234567891')
  for (const [width, height] of [
    [390, 844],
    [195, 422],
  ]) {
    await page.setViewportSize({ width, height })
    // The two widths are equal when no text runs out of the box. Polled, since the size may follow
    // the new window a moment later.
    await expect.poll(() => field.evaluate((box) => box.scrollWidth - box.clientWidth)).toBe(0)
  }
  expect(errors).toEqual([])
  await close()
})

test('where no field can take its size from its text, the whole address and the coin beside the amount are in sight', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  // For the start that follows.
  await page.addInitScript(() => {
    // Answers no for this one property and yes for the rest, whatever the browser really can do.
    CSS.supports = (name: string) => name !== 'field-sizing'
    const { insertRule } = CSSStyleSheet.prototype
    // Takes the property out of each rule on its way into a style sheet:
    // "a{field-sizing:content;color:red}" becomes "a{color:red}". Saying that it isn't supported
    // wouldn't stop the browser from applying it. An ordinary function is needed here, as `this`
    // is the sheet.
    CSSStyleSheet.prototype.insertRule = function insert(rule: string, at) {
      return insertRule.call(this, rule.replaceAll(/field-sizing:[^;]*;/g, ''), at)
    }
  })
  await createWallet(page)
  await fillInSend(page, { amount: '0.12' })
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  const amount = page.getByRole('textbox', { name: 'Amount' })
  // Without a box the result is NaN, which is less than nothing, so the poll below goes on instead
  // of passing by mistake.
  const readTop = async (part: Locator) => (await part.boundingBox())?.y ?? NaN
  for (const [width, height] of [
    [390, 844],
    [320, 568],
  ]) {
    await page.setViewportSize({ width, height })
    // 0 means that no line of the address is hidden below the edge of the field.
    await expect.poll(() => recipient.evaluate((box) => box.scrollHeight - box.clientHeight)).toBe(0)
    const coin = page.getByRole('button', { name: /ETH$/ })
    // Tops less than 20 pixels apart count as side by side; a coin that wrapped onto a line of its
    // own would be further down.
    await expect.poll(async () => Math.abs((await readTop(coin)) - (await readTop(amount)))).toBeLessThan(20)
  }
  expect(errors).toEqual([])
  await close()
})

test('on a small phone with its keyboard open, the field and what is wrong with it stay in sight', async () => {
  const { page, close } = await openPhone({ url: app.url, viewport: { width: 320, height: 568 } })
  await createWallet(page)
  await fillInSend(page, { to: '0x1234', amount: '0.1' })
  // The keyboard is played by a lower window: 260 of 568 pixels go, and 308 are left.
  const keyboardTop = 568 - 260
  await page.getByRole('textbox', { name: 'Recipient' }).click()
  await page.setViewportSize({ width: 320, height: keyboardTop })
  const expectInSight = async (...texts: string[]) => {
    for (const text of texts) {
      await page.getByText(text).waitFor()
      // The box must begin below the top 50 pixels and end within the 308. It is polled because
      // scrolling there takes a moment, and a text without a box fails.
      await expect
        .poll(() => page.getByText(text).boundingBox())
        .toSatisfy(
          (box: { y: number; height: number } | null) =>
            box !== null && box.y > 50 && box.y + box.height <= keyboardTop,
        )
    }
  }
  await expectInSight('Recipient', 'Invalid address')
  await page.getByRole('textbox', { name: 'Amount' }).click()
  await page.getByRole('textbox', { name: 'Amount' }).fill('1000')
  await expectInSight('Amount', 'Not enough ETH')
  await press(page, '25%')
  expect(await page.getByRole('textbox', { name: 'Amount' }).inputValue()).toBe('25')
  await close()
})

test('a name counts only for the network on which it was found', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-node-'))
  const otherChain = await startAnvil({ stateDir, chainId: 900 })
  const { page, errors, close } = await openPhone({ url: app.url })
  // Finds the name only when the request's address mentions chain 31337, and returns an empty list
  // for the other chain, which is a valid answer and not an error.
  await page.route('**/resolve-name*', (route) => {
    const names = route.request().url().includes('31337') ? [{ value: friend }] : []
    return route.fulfill({ json: { code: 0, data: { names } } })
  })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  await addNetwork(page, { name: 'Other chain', nodeUrl: otherChain.url })
  await press(page, 'Other chain')
  await page.getByText('All networks').click()

  await page.getByText('100', { exact: true }).waitFor()
  await press(page, 'Send')
  // The home page beneath has such a row, too.
  await page.getByRole('group', { name: 'Select token' }).getByText('ETH · Local test chain').click()
  await page.getByRole('textbox', { name: 'Recipient' }).fill('friend.eth')
  await page.getByRole('textbox', { name: 'Amount' }).fill('0.1')
  await page.getByText('0x7099…79C8').waitFor()
  // The name has been found here, so Next turns on. That makes the change of coin below the one
  // thing that can turn it off.
  await expect.poll(() => isOff(page)).not.toBe('true')
  await page.getByRole('button', { name: /ETH$/ }).click()
  // Recipient and amount stay as typed; just the network changes, and the address found on the
  // former one must not be carried over.
  await page.getByRole('button', { name: /COIN · Other chain/ }).click()
  await page.getByText('Invalid address').waitFor()
  expect(await isOff(page)).toBe('true')
  expect(errors).toEqual([])
  await close()
  // The chain stops before its folder is removed, as it may still write there.
  await otherChain.stop()
  await rm(stateDir, { recursive: true })
})
