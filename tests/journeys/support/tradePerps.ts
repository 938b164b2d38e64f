import { ExchangeClient, InfoClient, type IRequestTransport } from '@nktkas/hyperliquid'
import { HDNodeWallet, Interface, MaxUint256, parseEther, toQuantity, type JsonRpcProvider } from 'ethers'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { hostTokenHeader } from '@platform/ports/hostProtocol'
import { routerInterface } from '../../../device-host/chains/evm/exchange/interfaces'
import { places } from '../../../device-host/chains/evm/exchange/places'
import { giveTokens } from './giveTokens'

const dollars = new Interface(['function transfer(address, uint256)'])
const dollar = '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad'
const depositAddress = '0x2df1c51e09aecf9cacb7bc98cb1742757f163df7'

/** The exchange lets in whoever has the key that the phone's page brings along; after a restart, another one. */
const readToken = async (page: Page): Promise<string> => {
  const reply = await page.waitForResponse(
    (answer) => answer.ok() && hostTokenHeader in answer.request().headers(),
  )
  return reply.request().headers()[hostTokenHeader]
}

/** The wallet's first account at the perpetuals exchange, as another program of its owner sees it and trades for it. */
export const openTrader = async ({
  page,
  phrase,
  token: known,
}: {
  page: Page
  phrase: string[]
  /** From another trader: a page that only listens may bring none along for long. */
  token?: string
}) => {
  const wallet = HDNodeWallet.fromPhrase(phrase.join(' '))
  const { origin } = new URL(page.url())
  const token = known ?? (await readToken(page))
  const headers = { 'content-type': 'application/json', [hostTokenHeader]: token }
  const transport: IRequestTransport = {
    isTestnet: true,
    request: async (way: string, payload: unknown) =>
      (await fetch(`${origin}/${way}`, { method: 'POST', headers, body: JSON.stringify(payload) })).json(),
  }
  return {
    token,
    user: wallet.address.toLowerCase() as `0x${string}`,
    info: new InfoClient({ transport }),
    client: new ExchangeClient({ transport, wallet }),
  }
}

type Gift = { node: JsonRpcProvider; user: string; amount: string }

export const giveDollars = ({ node, user, amount }: Gift): Promise<void> =>
  giveTokens({ node, token: dollar, to: user, amount: parseEther(amount) })

/** Test dollars that the account sends to the exchange; it takes a few seconds until they are there. */
export const depositDollars = async ({ node, user, amount }: Gift): Promise<void> => {
  await giveDollars({ node, user, amount })
  // The host gives a new account its coins for fees.
  await expect.poll(() => node.getBalance(user)).toBeGreaterThan(0n)
  await node.send('anvil_impersonateAccount', [user])
  const data = dollars.encodeFunctionData('transfer', [depositAddress, parseEther(amount)])
  await node.waitForTransaction(await node.send('eth_sendTransaction', [{ from: user, to: dollar, data }]))
}

/** Opens the tab of a new wallet, pays in and has the account agree to trading. */
export const enableTrading = async ({ page, ...gift }: Gift & { page: Page }): Promise<void> => {
  const press = (name: string) => page.getByRole('button', { name }).last().click()
  await page.getByText('Perps', { exact: true }).click()
  await press('Accept and continue')
  await page.getByRole('button', { name: 'Deposit' }).first().waitFor()
  await depositDollars(gift)
  await press('Enable trading')
  await page.getByText('Key valid until').waitFor()
  await press('Enable trading')
  await page.getByText('Enter a size').first().waitFor()
}

/** The price of ether follows what is traded on the chain. */
export const sellEther = async ({
  node,
  amount,
}: {
  node: JsonRpcProvider
  amount: string
}): Promise<void> => {
  const from = '0x00000000000000000000000000000000000005e1'
  const path = [places.wrappedCoin, places.dollar]
  const data = routerInterface.encodeFunctionData('swapExactETHForTokens', [0, path, from, MaxUint256])
  await node.send('anvil_setBalance', [from, toQuantity(parseEther('1000000'))])
  await node.send('anvil_impersonateAccount', [from])
  const value = toQuantity(parseEther(amount))
  // What the node estimates is too little when the first trade of a second notes the price.
  const sale = { from, to: places.harbour.router, value, data, gas: toQuantity(1_000_000) }
  const receipt = await node.waitForTransaction(await node.send('eth_sendTransaction', [sale]))
  expect(receipt?.status).toBe(1)
}
