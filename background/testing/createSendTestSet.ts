/*
 * Runs a local Anvil chain behind the wallet server, gives new accounts coins on it and prepares
 * payments from them. The chain comes first: its `node` is what `createSendTestSet` funds an
 * account through, and its mock of `send` brings the app's requests to the server. Several apps
 * can share one chain, each with its own key.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { JsonRpcProvider, parseEther, toQuantity, Wallet } from 'ethers'
import { vi } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import type { TransferInfo } from '@shared/types/transferInfo'
import { startAnvil } from '../../device-host/chains/evm/anvil/startAnvil'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { startServices } from '../../device-host/services/startServices'
import { carryServerRequests } from './carryServerRequests'
import type { TestAccount } from './createWalletTestSet'
import { preparePayment } from './preparePayment'
import { startTestApp } from './startTestApp'

/**
 * Ends in the chain id that the provider below is given; the two must stay equal.
 */
export const networkId = 'evm--31337'

/** The real test chain, where blocks come when the test wants one, and the real wallet server before it. */
export async function startSendTestChain({ hasExchange = false } = {}) {
  const stateDir = await mkdtemp(join(tmpdir(), 'send-'))
  // With 3600 seconds between blocks, a transaction in a test waits until `mine` is called.
  const chain = await startAnvil({ stateDir, blockTime: 3600 })
  const server = startServices({ chains: [evmChain({ nodeUrl: chain.url, hasExchange })], stateDir })
  // A `cacheTimeout` of -1 turns off the provider's brief reuse of equal answers, so a read right
  // after `mine` sees the new block.
  const node = new JsonRpcProvider(chain.url, 31_337, { staticNetwork: true, cacheTimeout: -1 })
  const carry = carryServerRequests(server)

  // Goes from the outside in: the client, the server, the chain it asks, and last the directory
  // both were given.
  const stop = async () => {
    vi.restoreAllMocks()
    node.destroy()
    await server.stop()
    await chain.stop()
    await rm(stateDir, { recursive: true })
  }
  const mine = async () => void (await node.send('evm_mine', []))
  return { url: chain.url, node, carry, mine, stop }
}

/** A new account with coins, in an app of its own that can be stopped and started again. */
export async function createSendTestSet({
  node,
  key = Wallet.createRandom(),
}: {
  node: JsonRpcProvider
  key?: ReturnType<typeof Wallet.createRandom>
}) {
  const { backgroundApi, startApp } = await startTestApp()
  const { serviceAccount } = backgroundApi
  const input = await encodeSensitiveTextAsync({ text: key.privateKey })
  const { accounts } = await serviceAccount.addImportedAccount({ input, networkId })
  const account = { accountId: accounts[0].id, networkId }
  // Sets the balance in the chain's state directly, 100 * 10 ** 18 wei as hex, so the account has
  // coins without a transaction or a block.
  await node.send('anvil_setBalance', [key.address, toQuantity(parseEther('100'))])
  return { backgroundApi, account, address: key.address, startApp }
}

/** A payment of coins, ready to be sent. */
export async function prepareEvmPayment({
  backgroundApi,
  account,
  to,
  amount,
}: TestAccount & Pick<TransferInfo, 'to' | 'amount'>) {
  return (await preparePayment({ backgroundApi, account, to, amount })).send
}
