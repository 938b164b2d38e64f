/*
 * Runs the token service against a local Anvil chain that is added as the user's own network. A
 * freshly deployed ERC-20 contract is followed through search, adding, listing, storing and
 * hiding, as seen by three watched accounts. The steps build on each other, so their order
 * matters: each expectation relies on what the earlier calls have left in the background's stores.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import { ContractFactory, JsonRpcProvider } from 'ethers'
import { afterAll, beforeAll, expect, it, onTestFinished } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { appSingletons } from '@shared/singletons/appSingletons'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import type { RunningAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import { waitForReceipt } from '../../../tests/support/waitForReceipt'

const networkId = 'evm--900'
const friend = '0x2222222222222222222222222222222222222222'
const stranger = '0x3333333333333333333333333333333333333333'

let stateDir: string
let chain: RunningAnvil
beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'tokens-'))
  chain = await startAnvil({ stateDir, chainId: 900 })
})
afterAll(async () => {
  // The chain was started with this directory, so it has to stop before the directory is removed.
  await chain.stop()
  await rm(stateDir, { recursive: true })
})

it('lists a token that one account has added for all that have any of it, and finds it by its contract', async () => {
  // The chain id is fixed, so ethers needn't detect it, and a cacheTimeout of -1 turns off its
  // reuse of recent answers while the receipt is awaited.
  const node = new JsonRpcProvider(chain.url, 900, { staticNetwork: true, cacheTimeout: -1 })
  const issuer = await node.getSigner(0)
  const factory = new ContractFactory(erc20.abi, erc20.bytecode, issuer)
  // The whole supply of 50 units goes to friend. The issuer deploys the contract but holds none of
  // it.
  const contract = await factory.deploy('Example Dollar', 'USDX', 50n, friend)
  await waitForReceipt(node, contract.deploymentTransaction()?.hash ?? '')
  node.destroy()
  const address = (await contract.getAddress()).toLowerCase()

  const { backgroundApi } = createTestBackground()
  // The server knows neither networks nor tokens here, so whatever is found below must come from
  // the node.
  answerServerCalls(backgroundApi, { fetchNetworks: () => [], fetchTokenDetails: () => [] })
  // Through it, the store asks for an account's address.
  Object.assign(appSingletons, { $backgroundApiProxy: backgroundApi })
  onTestFinished(() => void Reflect.deleteProperty(appSingletons, '$backgroundApiProxy'))
  const { serviceAccount, serviceCustomRpc, serviceCustomToken, serviceToken, simpleDb } = backgroundApi
  const input = { chainId: 900, networkName: 'Mine', symbol: 'M', blockExplorerUrl: '' }
  await serviceCustomRpc.upsertCustomNetwork({ ...input, rpcUrl: chain.url })
  // The first account adds the token but holds none, the second holds all 50 units, and the third
  // has nothing to do with it.
  const [first, second, third] = await Promise.all(
    [issuer.address, friend, stranger].map(async (watched) => {
      const { accounts } = await serviceAccount.addWatchingAccount({ input: watched, networkId })
      return { accountId: accounts[0]?.id ?? '', networkId }
    }),
  )
  const list = async (account: typeof first) =>
    (await serviceToken.fetchAccountTokens(account)).tokens.data.map(({ symbol }) => symbol)

  // The search names another network and no account, yet the token must come back with the id of
  // the user's own network.
  const search = { accountId: '', networkId: presetNetworksMap.zodoradaz.id, keywords: address }
  const [token] = await serviceToken.searchTokens(search)
  expect(token).toMatchObject({ address, networkId, symbol: 'USDX' })
  expect(await list(second)).toEqual(['M'])

  await serviceCustomToken.addToken({ ...first, token })
  // The first sees the token because it added it, the second because it holds some. The third has
  // neither reason and sees only the coin.
  expect(await Promise.all([first, second, third].map(list))).toEqual([['M', 'USDX'], ['M', 'USDX'], ['M']])
  // The account that had added it may be gone.
  const stored = () => serviceToken.getAccountLocalTokens(second)
  // Polled, since the list may be stored only after it was returned. Both entries, coin and token,
  // must be kept before the custom tokens are cleared.
  await expect.poll(async () => (await stored()).tokenList.length, { timeout: 10_000 }).toBe(2)
  await simpleDb.customTokens.clearRawData()
  expect(await list(second)).toEqual(['M', 'USDX'])
  // Hiding outweighs the balance: the account still holds its 50 units.
  await serviceCustomToken.hideToken({ ...second, token })
  expect(await list(second)).toEqual(['M'])
})
