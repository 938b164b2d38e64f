/*
 * Takes one wallet through a round of Lightning payments against a simulated service and a
 * simulated shop, all in the same process as the test. The app gets the service's chain, and the
 * shop is built on the same service, so what one side pays the other side sees. The steps form one
 * sequence: each waits for the balance that the one before must leave, from 100,000 sats down to
 * 96,000 and up again to 98,700. A payment that is lost, doubled or of the wrong size therefore
 * stops the test at the next balance.
 */
import type { Page } from 'playwright-core'
import encodeQR from 'qr'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createInvoice } from '../support/lightning/createInvoice'
import { SimulatedLightningService } from '../support/lightning/SimulatedLightningService'
import { SimulatedLnurlService } from '../support/lightning/SimulatedLnurlService'
import { answerLightning } from './support/answerLightning'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { readCode } from './support/readCode'
import { runApp } from './support/runApp'

const lightning = new SimulatedLightningService()
const shop = new SimulatedLnurlService({ lightning })
const app = await runApp({ chains: [evmChain(), lightning.chain] })

/** While a page slides in, the one beneath has its buttons, too. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** From the home tab to what comes after the recipient. */
const sendTo = async (page: Page, recipient: string): Promise<void> => {
  await press(page, 'Send')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(recipient)
  await press(page, 'Next')
}

/** As a picture: this phone has no camera. */
const scan = async (page: Page, text: string): Promise<void> => {
  await press(page, 'Scan QR code')
  // The wait for the chooser starts together with the press, since the event could be over before
  // a wait that began afterwards.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'Choose a picture')])
  const buffer = Buffer.from(encodeQR(text, 'gif', { scale: 8 }))
  await chooser.setFiles({ name: 'code.gif', mimeType: 'image/gif', buffer })
}

test('pays invoices and Lightning addresses, is paid, and logs in', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await answerLightning({ page, lightning, shop })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Lightning Network', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('100,000', { exact: true }).waitFor()

  // 1,500,000 millisatoshis are 1,500 sats, and the invoice fixes them, so no amount is asked for.
  // 100,000 less 1,500 leaves the 98,500 below.
  await sendTo(page, createInvoice({ millisatoshis: 1_500_000, description: 'Bread' }).paymentRequest)
  await page.getByText('-1,500 sats').waitFor()
  await page.getByText('Bread', { exact: true }).waitFor()
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')
  await page.getByText('98,500', { exact: true }).waitFor()

  await press(page, 'Send')
  // This invoice names no amount, so the user has to give one before Next; sendTo would press it
  // too early. 98,500 less 500 makes 98,000.
  await page.getByRole('textbox', { name: 'Recipient' }).fill(createInvoice({}).paymentRequest)
  await page.getByRole('textbox', { name: 'Amount' }).fill('500')
  await press(page, 'Next')
  await page.getByText('-500 sats').waitFor()
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')
  await page.getByText('98,000', { exact: true }).waitFor()

  await sendTo(page, shop.lightningAddress)
  await page.getByText('A coffee').waitFor()
  // Below the shop's minimum of 10 sats, which has to be said while the amount is being typed,
  // before Next.
  await page.getByRole('textbox', { name: 'Amount' }).fill('5')
  await page.getByText('The amount must be at least 10 sats').waitFor()
  await page.getByRole('textbox', { name: 'Amount' }).fill('2000')
  await page.getByRole('textbox', { name: 'Comment' }).fill('No sugar')
  // The shop now answers a request for 2,000 sats with an invoice for 3,000. The wallet must
  // compare the two and refuse, not just show the higher sum.
  shop.cheat = { millisatoshis: 3_000_000 }
  await press(page, 'Next')
  await page.getByText('Invalid Lightning payment request').waitFor()
  // With an honest shop the same form goes through at the second press, so the refusal has lost
  // neither the amount nor the comment. 98,000 less 2,000 leaves 96,000.
  shop.cheat = {}
  await press(page, 'Next')
  await page.getByText('-2,000 sats').waitFor()
  await page.getByText(shop.lightningAddress).last().waitFor()
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')
  await page.getByText('96,000', { exact: true }).waitFor()

  await press(page, 'Receive')
  await page.getByRole('textbox', { name: 'Amount' }).fill('700')
  await page.getByRole('textbox', { name: 'Description' }).fill('Lunch')
  await press(page, 'Create invoice')
  await page.getByText('700 sats').waitFor()
  // Steps up from the image to the element around it, which is what readCode is given.
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  // The invoice is paid as another wallet would do it, from what the picture says. If nothing can
  // be read, an empty string goes to the service in its place. 96,000 and 700 make 96,700.
  await lightning.payInvoice((await readCode({ page, code })) ?? '')
  await page.getByText('Paid', { exact: true }).waitFor()
  await press(page, 'Done')
  await page.getByText('96,700', { exact: true }).waitFor()

  // The voucher brings 2,000 sats, from 96,700 to 98,700. The balance is waited for separately,
  // because the message only says that the withdrawal was requested.
  await scan(page, shop.withdrawUrl)
  await press(page, 'Continue')
  await page.getByText('A voucher').waitFor()
  await press(page, 'Withdraw')
  await page.getByText(/^Withdrawal requested/).waitFor()
  await page.getByText('98,700', { exact: true }).waitFor()

  // A login is entered where a recipient would be, and must lead to a question that names the site
  // instead of to a payment.
  await sendTo(page, shop.createLogin())
  await page.getByText('pay.example.com', { exact: true }).waitFor()
  await page.getByText(/^Whoever asks for this gets into your account at pay\.example\.com/).waitFor()
  await press(page, 'Approve')
  await page.getByText('Logged in').waitFor()
  // One approval makes one visit: none would mean that the login never arrived, two that it was
  // sent twice.
  expect(shop.visitors).toHaveLength(1)
  expect(errors).toEqual([])
  await close()
})
