import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import { BigNumber } from 'bignumber.js'
import { ContractFactory, formatEther, parseEther, type Transaction } from 'ethers'
import type { Page, Route } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { createWallet, passcode } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { tellStepsLate } from './support/tellStepsLate'
import { unlock } from './support/unlock'
import { watchSends } from './support/watchSends'

const blockTime = 8
const chain = await runChain({ blockTime })
const app = await runApp({ nodeUrl: chain.url })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** What a node says when another device has used the nonce. */
const refusal = { code: 500, message: 'insufficient funds for gas * price + value' }

/** What the transaction may cost, with the digits that people see: never less than it takes. */
const readFee = ({ gasLimit, maxFeePerGas }: Transaction) =>
  new BigNumber(formatEther(gasLimit * (maxFeePerGas ?? 0n))).precision(4, BigNumber.ROUND_UP).toNumber()

const readShownFee = async (page: Page) =>
  Number(
    (
      await page
        .getByText(/^0\.0000\d+ ETH/)
        .first()
        .textContent()
    )?.split(' ')[0],
  )

test('what the confirmation shows is what is signed, and what the history tells until it is done', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  await page.getByText('-0.1 ETH').waitFor()
  await page.getByText(friend, { exact: true }).last().waitFor()

  // What was left unconfirmed isn't asked again.
  await press(page, 'Back')
  await page.getByText('-0.1 ETH').waitFor({ state: 'detached' })
  await page.evaluate(() => history.forward())
  await press(page, 'Next')
  await page.getByText('-0.1 ETH').waitFor()
  const shownFee = await readShownFee(page)
  // Once it is in a block, the history tells what it has really cost.
  const node = openNode(chain.url)
  const mineEvery = (seconds: number) => node.send('evm_setIntervalMining', [seconds])
  onTestFinished(async () => {
    await mineEvery(blockTime)
    node.destroy()
  })
  await mineEvery(3600)
  await press(page, 'Confirm')

  await page.getByText('Transaction ID').waitFor()
  const status = page.getByRole('status')
  await status.getByText('Pending').waitFor()
  expect(sent).toHaveLength(1)
  const [tx] = sent
  expect([tx.to, formatEther(tx.value), tx.nonce, readFee(tx)]).toEqual([friend, '0.1', 0, shownFee])

  expect(await readShownFee(page)).toBe(shownFee)
  await page.getByText(friend, { exact: true }).last().waitFor()
  await page.getByText('-0.1 ETH', { exact: true }).last().waitFor()
  await page
    .getByText(/^Nonce0$/)
    .last()
    .waitFor()
  await mineEvery(blockTime)
  await status.getByText('Success').waitFor()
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
  await page.getByText(/^-99\.99\d+ ETH$/).waitFor()

  await page.route('**/send-transaction', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await page.getByRole('button', { name: 'Confirm' }).dblclick()
  await page.getByText('Your balance doesn’t cover').waitFor()
  expect(sent).toHaveLength(1)

  const shownAmount = (await page.getByText(/^-99\.99\d+ ETH$/).textContent())?.slice(1, -4)
  await press(page, 'Confirm')
  await page.getByText('Transaction ID').waitFor()
  expect(sent).toHaveLength(2)
  const [refused, tx] = sent
  expect([tx.nonce, tx.to]).toEqual([refused.nonce, friend])
  expect(formatEther(tx.value)).toBe(shownAmount)
  expect(tx.value + tx.gasLimit * (tx.maxFeePerGas ?? 0n)).toBeLessThanOrEqual(100n * 10n ** 18n)
  await close()
})

test('a fee that leaps right before the press isn’t paid unasked, whoever calls it usual', async () => {
  const { page, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await page.route('**/pre-send-transaction', (route) =>
    route.fulfill({ json: { code: 0, data: { success: true } } }),
  )
  const leap = async (route: Route) => {
    const json = await (await route.fetch()).json()
    // Less than what counts as much on any network.
    for (const level of json.data.gasEIP1559) level.maxFeePerGas = '450'
    await route.fulfill({ json })
  }
  const highFee = page.getByText('0.00945 ETH', { exact: true })
  // Nor does it help to name it for a moment at first.
  await page.route('**/estimate-fee', leap)
  await fillInSend(page, { amount: '0.02' })
  await press(page, 'Next')
  await highFee.waitFor()
  await page.unroute('**/estimate-fee')
  await readShownFee(page)
  await page.route('**/estimate-fee', leap)
  await highFee.waitFor()
  await press(page, 'Confirm')
  await page.getByText('Very high network fee').waitFor()
  await press(page, 'Cancel')
  expect(sent).toHaveLength(0)
  await close()
})

test('who has left the page still hears that the payment failed', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  const amount = page.getByText('-0.1 ETH')
  await amount.waitFor()
  const closing = page.waitForEvent('dialog')
  await page.route('**/send-transaction', async (route) => {
    await amount.waitFor({ state: 'detached' })
    // Earlier on, the payment would end with the app, and nobody would hear of it.
    await page.evaluate(() => void setTimeout(() => location.reload()))
    await (await closing).dismiss()
    await route.fulfill({ json: refusal })
  })
  const sending = page.waitForRequest('**/send-transaction')
  await press(page, 'Confirm')
  await sending
  await press(page, 'Back')
  await page.getByText('Your balance doesn’t cover').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('the passcode is never asked for a payment that was left: its owner would take it for another one', async () => {
  const { page, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await press(page, 'Settings')
  await page.getByRole('button', { name: /^Security/ }).click()
  await press(page, 'Protection')
  const protection = page.getByRole('switch', { name: 'Passcode for each transaction' })
  await protection.click()
  const question = page.getByRole('dialog', { name: 'Enter your passcode' })
  await question.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  await protection.and(page.locator('[aria-checked=true]')).waitFor()
  await tellStepsLate(page)
  await page.goto(app.url)
  await unlock(page)

  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  const amount = page.getByText('-0.1 ETH')
  await amount.waitFor()
  const notice = page.getByText('This is still being sent')
  let isToldEarly: boolean | undefined
  await page.route('**/pre-send-transaction', async (route) => {
    await amount.waitFor({ state: 'detached' })
    isToldEarly = await notice.waitFor({ timeout: 2500 }).then(
      () => true,
      () => false,
    )
    await route.continue()
  })
  const checking = page.waitForRequest('**/pre-send-transaction')
  await press(page, 'Confirm')
  await checking
  await press(page, 'Back')
  await page.getByText('A payment wasn’t sent').waitFor()
  expect([await question.count(), sent.length, isToldEarly]).toEqual([0, 0, false])

  await page.unroute('**/pre-send-transaction')
  await press(page, 'Next')
  await press(page, 'Confirm')
  await question.waitFor()
  await page.evaluate(() => history.back())
  await question.waitFor({ state: 'detached' })
  expect(await amount.isVisible()).toBe(true)

  // Also where the page goes all the same, nothing is being sent before the passcode is given.
  await press(page, 'Confirm')
  await question.waitFor()
  await page.evaluate(() => history.go(-1))
  await amount.waitFor({ state: 'detached' })
  await expect(notice.waitFor({ timeout: 2500 })).rejects.toThrow()
  await question.waitFor()
  await close()
})

test('a token goes to the recipient, and the contract that moves it gets no coins', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await page.getByText('100', { exact: true }).click()
  await page.getByText('100 ETH', { exact: true }).waitFor()
  await press(page, 'Receive')
  const address = await page.getByText(/^0x[0-9a-f]{40}$/i).textContent()
  await press(page, 'Close')
  await press(page, 'Close')
  const node = openNode(chain.url)
  const supply = ['Example Dollar', 'USDX', parseEther('1000'), address]
  const factory = new ContractFactory(erc20.abi, erc20.bytecode, await node.getSigner(0))
  const token = await (await factory.deploy(...supply)).waitForDeployment()

  await page.getByText('USDX', { exact: true }).click()
  await press(page, 'Send')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('12.345678')
  await press(page, 'Next')
  await page.getByText('-12.345678 USDX').waitFor()
  await page.getByText(friend, { exact: true }).last().waitFor()
  await press(page, 'Confirm')
  await page.getByText('Transaction ID').waitFor()
  const [{ to, value, data }] = sent
  expect([to, value]).toEqual([await token.getAddress(), 0n])
  expect(data).toBe(token.interface.encodeFunctionData('transfer', [friend, parseEther('12.345678')]))
  await page.getByRole('status').getByText('Success').waitFor()
  expect(errors).toEqual([])
  node.destroy()
  await close()
})

test('amount, recipient and total are in sight on a small phone, under a title that stays', async () => {
  const { page, close } = await openPhone({ url: app.url, viewport: { width: 320, height: 568 } })
  const sent = watchSends(page)
  await createWallet(page)
  await fillInSend(page, { amount: '0.123456789' })
  await page.evaluate(() => {
    const names = new Set<string | null>()
    Object.assign(window, { names })
    const look = () => {
      const named = document.querySelectorAll('[role=heading], h1, [data-testid=page-footer-confirm]')
      for (const { textContent } of named) names.add(textContent)
      requestAnimationFrame(look)
    }
    look()
  })
  await press(page, 'Next')
  const confirm = page.getByRole('button', { name: 'Confirm', exact: true })
  await confirm.and(page.locator(':not([aria-disabled=true])')).waitFor()
  const footer = await confirm.boundingBox()
  for (const text of [/0\.123456789 ETH$/, friend, /^Total$/]) {
    const box = await page.getByText(text).last().boundingBox()
    expect((box?.y ?? Infinity) + (box?.height ?? 0)).toBeLessThan(footer?.y ?? 0)
  }
  expect(await page.evaluate(() => [...Reflect.get(window, 'names')])).toEqual(['Send', 'Next', 'Confirm'])

  // Nothing warns, so nothing has to be seen.
  await press(page, 'Back')
  await page.setViewportSize({ width: 195, height: 422 })
  await press(page, 'Next')
  await confirm.and(page.locator(':not([aria-disabled=true])')).waitFor()
  expect(sent).toHaveLength(0)
  await close()
})
