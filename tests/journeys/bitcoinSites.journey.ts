/*
 * Lets a web site use the wallet's Bitcoin and Lightning providers while the test plays the user,
 * who approves, fills in and cancels. A request is started in the site's frame and its answer is
 * read later, because many requests settle only after a press in the wallet. Bitcoin comes first:
 * an address, a coin, a partial sale and a payment that is turned down. Lightning follows on one
 * running balance, so each amount there counts towards the final check.
 */
import { SigHash, Transaction } from '@scure/btc-signer'
import type { Frame, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { tbtcChain } from '../../device-host/chains/tbtc/tbtcChain'
import { createInvoice } from '../support/lightning/createInvoice'
import { SimulatedLightningService } from '../support/lightning/SimulatedLightningService'
import { SimulatedLnurlService } from '../support/lightning/SimulatedLnurlService'
import { answerLightning } from './support/answerLightning'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const lightning = new SimulatedLightningService()
const shop = new SimulatedLnurlService({ lightning })
const app = await runApp({
  chains: [evmChain(), tbtcChain({ blockTime: 1 }), lightning.chain],
})
const sites = await runWebSites()

type Utxo = { txid: string; vout: number; value: number; scriptPubKey: string }

/** Calls what the site finds in its page, such as "webln.enable". The answer can be read once the wallet's page is gone. */
const callFrom = async (site: Frame, path: string, ...args: unknown[]) => {
  await site.evaluate(
    ([names, given]) => {
      // For "kelvra.btc.getUtxos" the method is getUtxos, and the remaining names lead from window
      // to kelvra and then to btc.
      const method = names.pop() ?? ''
      const provider = names.reduce((found, name) => Reflect.get(found, name), window as object)
      // The method is called apart from its object, so a provider that relies on "this" would fail
      // here.
      const answer: Promise<unknown> = Reflect.get(provider, method)(...given)
      // The promise is kept on window and not returned, since evaluate would then wait for a user
      // who has yet to press. A refusal turns into its error code. There is one slot, so an answer
      // must be read before the next call replaces it.
      Object.assign(window, { answer: answer.catch(({ code }: { code: number }) => code) })
    },
    [path.split('.'), args] as const,
  )
  return { readAnswer: () => site.evaluate<unknown>('answer') }
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test('a site connects with Bitcoin and Lightning, has a sale signed, is paid and pays', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites })
  await answerLightning({ page, lightning, shop })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Local test Bitcoin').click()
  await page.getByText('TBTC').first().waitFor()
  await press(page, 'Local test Bitcoin')
  await page.getByText('Lightning Network', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('100,000', { exact: true }).waitFor()
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://shop.example/')
  const ask = (path: string, ...args: unknown[]) => callFrom(site, path, ...args)
  // For calls that settle without a press in the wallet. One that needs approval would hang here.
  const answer = async (path: string, ...args: unknown[]) => (await ask(path, ...args)).readAnswer()

  // With fresh addresses switched on, the request ends by itself and the wallet explains why. The
  // switch is turned off before the site asks again.
  await answer('kelvra.btc.requestAccounts')
  await page.getByText('Sites need one fixed address').waitFor()
  await press(page, 'Settings')
  await page.getByRole('switch', { name: 'Fresh Bitcoin addresses' }).click()
  await page.goBack()
  const connecting = await ask('kelvra.btc.requestAccounts')
  await press(page, 'Approve')
  const [address] = (await connecting.readAnswer()) as string[]

  const [coin] = (await answer('kelvra.btc.getUtxos', address, 1)) as Utxo[]
  const script = Buffer.from(coin.scriptPubKey, 'hex')
  const offer = new Transaction()
  // SINGLE with ANYONECANPAY signs this input and the output at the same index. Others can add
  // inputs and outputs later without breaking the signature, which is why 1 TBTC may be offered
  // for 1.5 here: a buyer brings the rest.
  offer.addInput({
    txid: coin.txid,
    index: coin.vout,
    witnessUtxo: { script, amount: BigInt(coin.value) },
    sighashType: SigHash.SINGLE_ANYONECANPAY,
  })
  offer.addOutput({ script, amount: 150_000_000n })
  const sale = await ask('kelvra.btc.signPsbt', Buffer.from(offer.toPSBT()).toString('hex'))
  await page.getByText('SINGLE | ANYONECANPAY').waitFor()
  for (const amount of ['-1 TBTC', '+1.5 TBTC']) await page.getByText(amount).waitFor()
  await press(page, 'Confirm')
  const sold = Transaction.fromPSBT(Buffer.from(String(await sale.readAnswer()), 'hex'))
  expect(sold.isFinal).toBe(true)

  // Behind small payments, a large one would be out of sight.
  const gifts = new Transaction()
  gifts.addInput({ txid: coin.txid, index: coin.vout, witnessUtxo: { script, amount: BigInt(coin.value) } })
  // Nine outputs of 1,000 sats come before the large one. The large one is the coin less 20,000,
  // so 20,000 − 9,000 = 11,000 sats remain as the fee.
  const amounts = [...Array<bigint>(9).fill(1000n), BigInt(coin.value) - 20_000n]
  for (const amount of amounts)
    gifts.addOutput({ script: Buffer.from(`0014${'7'.repeat(40)}`, 'hex'), amount })
  const giving = await ask('kelvra.btc.signPsbt', Buffer.from(gifts.toPSBT()).toString('hex'))
  await page.getByRole('button', { name: 'Read on' }).waitFor()
  await press(page, 'Cancel')
  // 4001 is the code with which wallet providers report that the user refused.
  expect(await giving.readAnswer()).toBe(4001)

  const enabling = await ask('webln.enable')
  await press(page, 'Approve')
  expect(await enabling.readAnswer()).toEqual({ enabled: true })
  const billing = await ask('webln.makeInvoice', { defaultAmount: 700, maximumAmount: 5000 })
  // One sat above the site's maximum, to test the limit at its edge. The form stays open, so the
  // amount can be corrected.
  await page.getByRole('textbox', { name: 'Amount' }).fill('5001')
  await page.getByText('The amount can’t be more than 5,000 sats').waitFor()
  await page.getByRole('textbox', { name: 'Amount' }).fill('800')
  await press(page, 'Create invoice')
  const { paymentRequest } = (await billing.readAnswer()) as { paymentRequest: string }
  // Paid from outside the wallet, which adds 800 sats to its balance.
  await lightning.payInvoice(paymentRequest)

  // The payer chooses the amount.
  const tip = createInvoice({ description: 'Tip' })
  const tipping = await ask('webln.sendPayment', tip.paymentRequest)
  await page.getByRole('textbox', { name: 'Amount' }).fill('500')
  await press(page, 'Next')
  await page.getByText('-500 sats').waitFor()
  await press(page, 'Confirm')
  // The preimage is the proof of payment, so it must be the one that belongs to this invoice.
  expect(await tipping.readAnswer()).toMatchObject({ preimage: tip.preimage })

  const buying = await ask('webln.lnurl', 'lnurlp://pay.example.com/.well-known/lnurlp/barista')
  await page.getByRole('textbox', { name: 'Amount' }).fill('2000')
  await press(page, 'Next')
  await page.getByText('-2,000 sats').waitFor()
  await press(page, 'Confirm')
  expect(await buying.readAnswer()).toEqual({ status: 'OK' })
  // 100,000 at the start + 800 received − 500 tipped − 2,000 spent = 98,300. No fee is taken off.
  expect(await answer('webln.getBalance')).toEqual({ balance: 98_300, currency: 'sats' })

  const leaving = await ask('webln.lnurl', shop.withdrawUrl)
  await press(page, 'Cancel')
  expect(await leaving.readAnswer()).toBe(4001)
  expect(errors).toEqual([])
})
