import { formatEther, Transaction } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { closePhones, openPhone } from './support/openPhone'
import { startApp } from './support/startApp'

let app: Awaited<ReturnType<typeof startApp>>
beforeAll(async () => {
  app = await startApp({ blockTime: 10, pageDir: '/tmp/confirm/journey' })
})
afterAll(async () => {
  await closePhones()
  await app.stop()
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** The transactions as they leave the phone. */
const watchSends = (page: Page): Transaction[] => {
  const sent: Transaction[] = []
  page.on('request', (request) => {
    if (request.url().includes('/send-transaction')) sent.push(Transaction.from(request.postDataJSON().tx))
  })
  return sent
}

/** What the transaction may cost, with the digits that people see. */
const readFee = ({ gasLimit, maxFeePerGas }: Transaction) =>
  Number(Number(formatEther(gasLimit * (maxFeePerGas ?? 0n))).toPrecision(4))

const readShownFee = async (page: Page) =>
  Number((await page.getByText(/^0\.0000\d+ ETH/).first().textContent())?.split(' ')[0])

test('what the confirmation shows is what is signed, and what the history tells until it is done', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  await page.getByText('−0.1 ETH').waitFor()
  await page.getByText(friend, { exact: true }).last().waitFor()
  const shownFee = await readShownFee(page)
  await press(page, 'Confirm')

  await page.getByText('Transaction submitted').waitFor()
  await page.getByText('Pending').waitFor()
  expect(sent).toHaveLength(1)
  const [tx] = sent
  expect([tx.to, formatEther(tx.value), tx.nonce, readFee(tx)]).toEqual([friend, '0.1', 0, shownFee])

  expect(await readShownFee(page)).toBe(shownFee)
  await page.getByText(friend, { exact: true }).last().waitFor()
  await page.getByText('Pending').waitFor({ state: 'detached' })
  await page.getByText('Success').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('a whole balance is sent without its fee, and a node that refuses is asked once for two presses', async () => {
  const { page, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await fillInSend(page, { amount: '1' })
  await page.getByText('Max').click()
  await press(page, 'Next')
  await page.getByText(/^−99\.99\d+ ETH$/).waitFor()

  const refusal = { code: 500, message: 'The node is full' }
  await page.route('**/send-transaction', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await page.getByRole('button', { name: 'Confirm' }).dblclick()
  await page.getByText('The node is full').waitFor()
  expect(sent).toHaveLength(1)

  const shownAmount = (await page.getByText(/^−99\.99\d+ ETH$/).textContent())?.slice(1, -4)
  await press(page, 'Confirm')
  await page.getByText('Transaction submitted').waitFor()
  expect(sent).toHaveLength(2)
  const [refused, tx] = sent
  expect([tx.nonce, tx.to]).toEqual([refused.nonce, friend])
  expect(formatEther(tx.value)).toBe(shownAmount)
  expect(tx.value + tx.gasLimit * (tx.maxFeePerGas ?? 0n)).toBeLessThanOrEqual(100n * 10n ** 18n)
  await close()
})
