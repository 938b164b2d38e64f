import { Interface, toQuantity } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { oddTokens } from '../support/oddTokens'
import { createWallet } from './support/createWallet'
import { friend } from './support/fillInSend'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const token = new Interface(['function transfer(address to, uint256 amount)'])

test('the history tells whom the account paid as it signed, and marks what tokens only claim', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.getByText('100', { exact: true }).click()
  await page.getByText('100 ETH', { exact: true }).waitFor()
  await press(page, 'Receive')
  const me = (await page.getByText(/^0x[0-9a-f]{40}$/i).textContent()) ?? ''
  await press(page, 'Close')
  await press(page, 'Close')

  const node = openNode(chain.url)
  await node.send('anvil_impersonateAccount', [me])
  const lookAlike = await (await node.getSigner(0)).getAddress()
  const calls = [
    { code: oddTokens.feeTaking, from: me, to: friend },
    { code: oddTokens.refusing, from: me, to: friend },
    { code: oddTokens.lying, from: lookAlike, to: me },
  ]
  for (const [index, { code, from, to }] of calls.entries()) {
    const address = `0x${'5'.repeat(39)}${index}`
    await node.send('anvil_setCode', [address, code])
    const data = token.encodeFunctionData('transfer', [to, 5000n * 10n ** 18n])
    await node.send('eth_sendTransaction', [{ from, to: address, data, gas: toQuantity(200_000) }])
  }

  await page.getByRole('tab', { name: 'History' }).click()
  await page.getByRole('button', { name: /^Contract interaction/ }).waitFor()
  await page.getByRole('button', { name: /^Send\s*To\s*0x7099.*5,000/ }).click()
  await page.getByText(friend, { exact: true }).waitFor()
  await press(page, 'Close')

  await page.getByRole('button', { name: /^Not sent by you/ }).click()
  await page.getByText(/^Another account signed this/).waitFor()
  await page.getByText(lookAlike, { exact: true }).waitFor()
  // Of the account's own address and of the transaction's id.
  expect(await page.getByRole('button', { name: 'Copy', exact: true }).count()).toBe(2)
  expect(errors).toEqual([])
  node.destroy()
  await close()
})
