/*
 * Follows an invitation from the member who gives the code away to the friend who trades with it,
 * each on a phone of their own. The code read in `openRewards` goes into the friend's link, and
 * the phrase of the friend's new wallet lets the test derive the addresses it looks for. The trade
 * comes last, because the discount is worked out from the fee of a real fill.
 */
import { HDNodeWallet } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet, createWalletByHand } from './support/createWallet'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { enableTrading, openTrader } from './support/tradePerps'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasPerps: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click()
const fillIn = (page: Page, name: string, text: string) => page.getByRole('textbox', { name }).fill(text)

/**
 * Signs up with an email address, reading the code from the page itself, and returns the referral
 * code that is shown, or an empty string if its element has no text.
 */
const openRewards = async (page: Page): Promise<string> => {
  await createWallet(page, { isBackedUp: false })
  await page.getByTestId('kelvra-id-button').click()
  await fillIn(page, 'Email', 'ada@example.org')
  await press(page, 'Continue')
  const code = await page.getByTestId('simulated-email-code').textContent()
  await fillIn(page, 'Verification code', code ?? '')
  await page.getByText('Refer a friend').click()
  return (await page.getByTestId('referral-code').textContent()) ?? ''
}

test('a friend follows a link, makes a wallet for its code, and gets a part of the fees back', async () => {
  const [member, friend] = await Promise.all([openPhone({ url: app.url }), openPhone({ url: app.url })])
  const code = await openRewards(member.page)

  const { page } = friend
  await page.goto(`${app.url}/r/${code}/app/perps`)
  const phrase = await createWalletByHand(page)
  await press(page, 'Use this code')
  // A code that doesn't exist comes first: its refusal must leave the form usable for the right
  // one.
  await fillIn(page, 'Invite code', 'NOCODE')
  await press(page, 'Bind wallet')
  await page.getByText('There is no such code.').waitFor()
  await fillIn(page, 'Invite code', code)
  await press(page, 'Bind wallet')
  await page.getByText(`Your wallet is bound to ${code}`).waitFor()

  // Without a path, ethers derives the first account, m/44'/60'/0'/0/0. The member's list is
  // searched for the last four characters of its address.
  const { address } = HDNodeWallet.fromPhrase(phrase.join(' '))
  await press(member.page, 'Referrals')
  await member.page.getByText('Wallet 1').last().click()
  await member.page.getByText(address.slice(-4)).waitFor()

  // What holds for the wallet holds for its other accounts, too.
  await page.getByText('Account 1', { exact: true }).first().click()
  await press(page, 'Add account')
  await page.getByText('Account 2', { exact: true }).click()
  await page.getByText('Account 1', { exact: true }).waitFor({ state: 'detached' })
  const { info } = await openTrader({ page, phrase })
  // The last index of the path is 1 here, which makes it the second account. The binding was done
  // from the first one, so a discount on this trade shows that it covers both.
  const second = HDNodeWallet.fromPhrase(phrase.join(' '), '', "m/44'/60'/0'/0/1")
  const user = second.address.toLowerCase() as `0x${string}`
  await enableTrading({ page, node, user, amount: '100' })
  await fillIn(page, 'Size', '0.1')
  // The digit keeps this to the button whose name goes on with a number, as in "Long 5"; the plain
  // "Long" is the one in the dialog.
  await press(page, /^Long ?\d/)
  await page.getByRole('dialog').getByRole('button', { name: 'Long' }).click()
  await page.getByText('Order placed').waitFor()
  const [{ fee }] = await info.userFills({ user })
  await press(page, 'Settings')
  await page.getByText('Invitation discount').click()
  // A tenth of the fee has to come back: a fee of 0.5 is looked for as 0.05.
  await page.getByText(String(Number(fee) / 10)).waitFor()
  expect([member.errors, friend.errors]).toEqual([[], []])
})
