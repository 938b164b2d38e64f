import { generateAccount, secretKeyToMnemonic } from 'algosdk'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { classicAddressToXAddress } from 'xrpl'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createAlgorandChain, usdc } from '../support/createAlgorandChain'
import { createCkbLedger, createFriend } from '../support/ckb/createCkbLedger'
import { createXrpLedger } from '../support/xrp/createXrpLedger'
import { createWallet, setPasscode } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const xrp = createXrpLedger()
const algorand = createAlgorandChain()
const ckb = createCkbLedger({ firstCoins: '200' })
const app = await runApp({ chains: [evmChain(), xrp.row, algorand.row, ckb.row] })
const friend = 'rN7n7otQDd6FczFgLdSqtcsAUxDkw6fzRH'

/** While a page slides in, the one beneath has its buttons, too. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test('explains wrong recipients on XRP, and pays to the tag that stands behind an address', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('XRP Ledger', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('99', { exact: true }).first().waitFor()

  await press(page, 'Send')
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  // Without its last character, the address no longer fits its checksum.
  await recipient.fill(friend.slice(0, -1))
  await page.getByText('Invalid address').waitFor()
  // An X-address carries the tag and the kind of network within it. This one is encoded for the
  // test network, with tag 1, and so must be told apart from one that is merely misspelt.
  await recipient.fill(classicAddressToXAddress(friend, 1, true))
  await page.getByText('This address belongs to another network').waitFor()
  await recipient.fill(`${friend}#12a`)
  await page.getByText('A tag is a whole number up to 4294967295').waitFor()
  await recipient.fill(friend)
  // 99.5 is more than the 99 that can be spent, but by less than the 1 XRP of reserve. The refusal
  // must therefore name the reserve.
  await page.getByRole('textbox', { name: 'Amount' }).fill('99.5')
  await page.getByText('1 XRP has to stay in the account as the network’s reserve').waitFor()
  await page.getByRole('textbox', { name: 'Amount' }).fill('2')
  await press(page, 'Next')

  // In the form, the keyboard may have covered it.
  await page.getByText('-2 XRP').waitFor()
  await page.getByText('Memo/Tag/Note', { exact: true }).waitFor()
  await press(page, 'Back')
  // The tag goes behind the address, after a “#”, and must come out as a field of its own: “12345”
  // on the page, and DestinationTag 12_345 in the payment.
  await recipient.fill(`${friend}#12345`)
  await press(page, 'Next')
  await page.getByText('-2 XRP').waitFor()
  await page.getByText('12345', { exact: true }).waitFor()
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  // Amounts are in drops, a million to the XRP, so 2 XRP are “2000000”. The list has to match in
  // length, too: the earlier visit to the confirmation, left with Back, must not have paid.
  expect(xrp.payments.map(({ fields }) => fields)).toMatchObject([
    { Destination: friend, DestinationTag: 12_345, Amount: '2000000' },
  ])
  expect(errors).toEqual([])
  await close()
})

test('opens an Algorand account by its 25 words, which then agrees to hold an asset that is to be listed', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const { addr, sk } = generateAccount()
  await press(page, 'Get started')
  await page.getByRole('button', { name: 'Add an existing wallet' }).click()
  await page.getByRole('button', { name: /^Private key/ }).click()
  // Given a string, replace changes just the first space. The phrase thus holds one line break
  // among its spaces, as a pasted one may, and has to be read all the same.
  await page.getByRole('textbox').last().fill(secretKeyToMnemonic(sk).replace(' ', '\n'))
  await press(page, 'Confirm')
  await page.getByRole('heading', { name: 'Choose a network' }).waitFor()
  await press(page, 'Confirm')
  await setPasscode(page)
  await page.getByText('9.9', { exact: true }).waitFor()

  await press(page, 'Manage tokens')
  await page.getByText('Custom token', { exact: true }).click()
  await page.getByRole('textbox', { name: 'Asset ID', exact: true }).fill(usdc.address)
  await page.getByText(/costs a network fee of 0.001 ALGO. 0.1 ALGO of your balance stay locked/).waitFor()
  await press(page, 'Add custom token')
  await page.getByText('USDC added').waitFor()
  // On Algorand, an account must opt in to an asset before it can hold it. An entry with a balance
  // of 0n shows that this happened, and not just that the page lists the token.
  expect(algorand.find(addr.toString()).assets).toEqual(new Map([[usdc.address, 0n]]))
  await press(page, 'Close')
  await page.getByRole('button', { name: /^USDC/ }).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('offers as “Max” on Nervos what lies with no token, and sends it', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Nervos CKB', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('342', { exact: true }).first().waitFor()

  await press(page, 'Send')
  await page.getByRole('group', { name: 'Select token' }).getByText('CKB', { exact: true }).first().click()
  const to = createFriend()
  await page.getByRole('textbox', { name: 'Recipient' }).fill(to)
  await page.getByText('Max', { exact: true }).click()
  // The balance shown is 342, but 200 is what lies with no token. The other 142 must stay out of
  // “Max”.
  expect(await page.getByRole('textbox', { name: 'Amount' }).inputValue()).toBe('200')
  await press(page, 'Next')
  // Until it can be confirmed, the fee that is being asked for may still change the amount.
  await page.getByRole('button', { name: 'Confirm', exact: true }).click({ trial: true })
  const shown = await page.getByText(/^-199\.\d+ CKB$/).textContent()
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  // Capacity counts in units of 1e-8 CKB. One payment with a single output has to carry just what
  // the page showed: if that was “-199.5 CKB”, the output holds 199.5, and nothing comes back as
  // change.
  expect(ckb.payments.map(({ outputs }) => outputs.map(({ capacity }) => Number(capacity) / 1e8))).toEqual([
    [Number(shown?.replace(/^-| CKB$/g, ''))],
  ])
  expect(errors).toEqual([])
  await close()
})
