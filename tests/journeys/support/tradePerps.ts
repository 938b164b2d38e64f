import { ExchangeClient, InfoClient, type IRequestTransport } from '@nktkas/hyperliquid'
import { HDNodeWallet, Interface, parseEther, type JsonRpcProvider } from 'ethers'
import type { Page } from 'playwright-core'
import { hostTokenHeader } from '@platform/ports/hostProtocol'

const dollars = new Interface(['function transfer(address, uint256)'])
const dollar = '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad'
/** Has the exchange's dollars. */
const keeper = '0x000000000000000000000000000000000e8c4a49'
const depositAddress = '0x2df1c51e09aecf9cacb7bc98cb1742757f163df7'

/** The exchange lets in whoever has the key that the phone's page brings along. */
const readToken = async (page: Page): Promise<string> => {
  const request = await page.waitForRequest((asked) => hostTokenHeader in asked.headers())
  return request.headers()[hostTokenHeader]
}

/** The wallet's first account at the perpetuals exchange, as another program of its owner sees it and trades for it. */
export const openTrader = async ({ page, phrase }: { page: Page; phrase: string[] }) => {
  const wallet = HDNodeWallet.fromPhrase(phrase.join(' '))
  const { origin } = new URL(page.url())
  const headers = { 'content-type': 'application/json', [hostTokenHeader]: await readToken(page) }
  const transport: IRequestTransport = {
    isTestnet: true,
    request: async (way: string, payload: unknown) =>
      (await fetch(`${origin}/${way}`, { method: 'POST', headers, body: JSON.stringify(payload) })).json(),
  }
  return {
    user: wallet.address.toLowerCase() as `0x${string}`,
    info: new InfoClient({ transport }),
    client: new ExchangeClient({ transport, wallet }),
  }
}

type Gift = { node: JsonRpcProvider; user: string; amount: string }

const pay = async ({ node, from, to, amount }: Omit<Gift, 'user'> & { from: string; to: string }) => {
  await node.send('anvil_impersonateAccount', [from])
  const data = dollars.encodeFunctionData('transfer', [to, parseEther(amount)])
  await node.waitForTransaction(await node.send('eth_sendTransaction', [{ from, to: dollar, data }]))
}

export const giveDollars = ({ user, ...gift }: Gift): Promise<void> =>
  pay({ ...gift, from: keeper, to: user })

/** Test dollars that the account sends to the exchange; it takes a few seconds until they are there. */
export const depositDollars = async ({ user, ...gift }: Gift): Promise<void> => {
  await pay({ ...gift, from: keeper, to: user })
  await pay({ ...gift, from: user, to: depositAddress })
}
