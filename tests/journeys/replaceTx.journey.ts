/*
 * Checks what can be done about a payment that no block has taken yet: paying more for it,
 * cancelling it, or learning that this comes too late or is still under way. `pay` slows mining
 * down just before it confirms, so that the payment stays pending until a test calls `mine` or
 * ends. All tests share one chain, and so `pay` first makes blocks quick again. What `watchSends`
 * gathers lets a replacement be compared with its original.
 */
import { JsonRpcProvider } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { watchSends } from './support/watchSends'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url })

/**
 * Each call opens a provider and destroys it again, so none is left polling between the steps.
 */
const ask = async (method: string, params: unknown[]) => {
  const node = new JsonRpcProvider(chain.url)
  await node.send(method, params)
  node.destroy()
}
const mine = () => ask('evm_mine', [])

/** From the home tab to a payment that waits: from then on, blocks come when the test wants one. */
const pay = async (page: Page) => {
  // An earlier test may have left the interval at an hour, and then nothing that the form needs
  // from a new block would come.
  await ask('evm_setIntervalMining', [1])
  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  // The interval is in seconds. It has to change before the press on Confirm, or a block could
  // take the payment at once and nothing would be left to replace.
  await ask('evm_setIntervalMining', [3600])
  await press(page, 'Confirm')
}

/** On the page in front, which may still slide over another one with the same button. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test.each([
  { press: 'Speed up', confirm: 'Speed up', isSameTransfer: true },
  { press: 'Cancel', confirm: 'Cancel transaction', isSameTransfer: false },
])('"$press" puts a better paid transaction in the place of the pending one', async (way) => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await pay(page)

  await press(page, way.press)
  await page.getByText('New fee').waitFor()
  await press(page, way.confirm)
  await expect.poll(() => sent.length).toBe(2)
  const [pending, replacement] = sent
  // The same nonce makes the two rivals: a chain can take one of them, not both.
  expect(replacement.nonce).toBe(pending.nonce)
  for (const price of ['maxFeePerGas', 'maxPriorityFeePerGas'] as const) {
    // Asks for at least 10% more without leaving whole numbers, as BigInt has no fractions. With
    // 1000 pending, 1100 passes (11000 against 11000) and 1099 fails.
    expect(BigInt(replacement[price] ?? 0) * 10n).toBeGreaterThanOrEqual(BigInt(pending[price] ?? 0) * 11n)
  }
  // Speeding up repeats recipient and amount. Cancelling pays nothing to the sender itself, which
  // uses the nonce up without moving coins.
  const expected = way.isSameTransfer ? [friend, pending.value] : [replacement.from, 0n]
  expect([replacement.to, replacement.value]).toEqual(expected)

  await page.getByText('New fee').waitFor({ state: 'detached' })
  await press(page, 'Close')
  await page.getByRole('tab', { name: 'History' }).click()
  const pendingPart = page.getByRole('heading', { name: 'Pending' })
  await pendingPart.waitFor()
  await mine()
  await pendingPart.waitFor({ state: 'detached' })
  const history = page.getByRole('tabpanel', { name: 'History' })
  const count = (text: string) => history.getByText(text, { exact: true }).count()
  // Exact texts keep "0.1 ETH" from counting "-0.1 ETH" as well. A payment that was sped up is one
  // outgoing row, not two; a cancelled one shows its title and the amount without a minus.
  await expect
    .poll(async () => [await count('-0.1 ETH'), await count('Cancel transaction'), await count('0.1 ETH')])
    .toEqual(way.isSameTransfer ? [1, 0, 0] : [0, 1, 1])
  expect(errors).toEqual([])
  await close()
})

test('a payment that waits for an earlier one leads to that one', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await pay(page)
  await press(page, 'Close')
  // No block has come since the first payment, so this one queues up behind it.
  await fillInSend(page, { amount: '0.2' })
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByText('An earlier payment of this account has to go through first.').waitFor()
  expect(await page.getByRole('button', { name: 'Speed up' }).count()).toBe(0)
  await press(page, 'View')
  await page.getByText('-0.1 ETH').last().waitFor()
  await press(page, 'Speed up')
  await page.getByText('New fee').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('who cancels too late hears that the payment has gone through', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await pay(page)
  await press(page, 'Cancel')
  await page.getByText('New fee').waitFor()
  // The block falls between opening the fee and confirming it, so the replacement goes out for a
  // nonce that is already used.
  await mine()
  await press(page, 'Cancel transaction')
  await page.getByText('This payment isn’t waiting any more').waitFor()
  await page.getByRole('status').getByText('Success').waitFor()
  // Both were sent: the refusal comes after the attempt and isn't foreseen by the page.
  expect(sent).toHaveLength(2)
  expect(errors).toEqual([])
  await close()
})

test('who leaves while a payment is being sped up hears that this goes on', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await pay(page)
  await press(page, 'Speed up')
  await page.getByText('New fee').waitFor()
  // A promise runs its function at once, so `goOn` is the real resolver before anything can call
  // it.
  let goOn = () => {}
  const isOnline = new Promise<void>((resolve) => (goOn = resolve))
  // Set up after the new fee has been shown, since from here on each matching request waits for
  // `goOn`, and the fee couldn't load either.
  await page.route('**/wallet/v1/**', (route) => isOnline.then(() => route.continue()))
  await press(page, 'Speed up')
  await press(page, 'Close')
  await page.getByText('This is still being sent. Going back doesn’t stop it.').waitFor()
  goOn()
  await expect.poll(() => sent.length).toBe(2)
  expect(errors).toEqual([])
  await close()
})
