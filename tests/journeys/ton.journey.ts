/*
 * Imports TON wallets by their phrase and pays from one of them, against a local TON chain that
 * runs beside an EVM chain for the whole file. The first test follows a phrase that is recognised
 * as TON's, through a refused recipient and a payment with a comment, to the history. The second
 * takes a phrase that fits both kinds of wallet, where the user has to decide. Both enter the
 * phrase in the same way and set a passcode before the account is shown.
 */
import { Address } from '@ton/core'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { startTon } from '../support/ton/startTon'
import { setPasscode } from './support/createWallet'
import { expectNoTraces } from './support/expectNoTraces'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const ton = await startTon()
afterAll(ton.stop)
const app = await runApp({ chains: [evmChain(), ton.row] })

const phrase =
  'hospital stove relief fringe tongue always charge angry urge sentence again match ' +
  'nerve inquiry senior coconut label tumble carry category beauty bean road solution'
const friend = 'UQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT1Cz'

/** While a page slides in, the one beneath has its buttons, too. */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click()

/**
 * The whole phrase goes into the first field, as if pasted: the page itself has to spread the
 * words before Confirm can be pressed.
 */
const enterPhrase = async (page: Page, words: string) => {
  await press(page, 'Get started')
  await press(page, /^Add an existing wallet/)
  await press(page, /^Recovery phrase/)
  await page.getByRole('textbox', { name: 'Word 1', exact: true }).fill(words)
  await press(page, 'Confirm')
}

test('the phrase of a TON wallet becomes its account, which pays with a comment', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  await enterPhrase(page, phrase)
  await page.getByText('It will be imported as a TON account').waitFor()
  await press(page, 'Confirm')
  await setPasscode(page)
  await page.getByText('UQAYZ-…CbyQ').first().waitFor()
  await page.getByText('10', { exact: true }).first().waitFor()
  await expectNoTraces(page, [phrase])

  await press(page, 'Send')
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  // The same account, written with the flag for test networks. That it is refused here and
  // accepted in its plain form below shows that the flag decides, not the account.
  await recipient.fill(Address.parse(friend).toString({ testOnly: true }))
  await page.getByText('invalid').waitFor()
  await recipient.fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('2.5')
  // Cyrillic letters show that the comment survives beyond ASCII; the same text is awaited on the
  // page that asks for confirmation.
  await page.getByRole('textbox', { name: 'Memo' }).fill('Спасибо')
  await press(page, 'Next')
  await page.getByText('-2.5 TON').waitFor()
  await page.getByText('Спасибо').waitFor()
  await press(page, 'Confirm')
  await page.getByText('Success').waitFor()
  await press(page, 'Close')
  await page.getByRole('tab', { name: 'History' }).click()
  await page.getByText('-2.5 TON').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('asks which wallet made a phrase that is one of either kind', async () => {
  const { page, close } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  // 22 times "abandon" and two more words make 24, a length that both kinds of phrase can have.
  await enterPhrase(page, `${'abandon '.repeat(22)}acid oak`)
  await page.getByText('Where was this phrase made?').waitFor()
  await press(page, 'TON wallet')
  await setPasscode(page)
  await page.getByText('UQCMKT…lE1F').first().waitFor()
  await close()
})
