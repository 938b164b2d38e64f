/*
 * Runs a host against simulated chains and pays through the bridge both ways, from the EVM chain
 * to Solana and back, to prove that each deposit leads to exactly one payout. The Solana chain is
 * wrapped so that its first payout answers go missing, and the host is stopped and started again
 * over the same state directory in the middle of the second order. Each leg asks for a quote,
 * builds an order, pays the deposit address and then polls the order's state, and balances at the
 * end show whether anything was paid twice.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  address,
  appendTransactionMessageInstruction,
  blockhash,
  createTransactionMessage,
  generateKeyPairSigner,
  getBase64EncodedWireTransaction,
  pipe,
  setTransactionMessageFeePayerSigner,
  setTransactionMessageLifetimeUsingBlockhash,
  signTransactionMessageWithSigners,
} from '@solana/kit'
import { getTransferSolInstruction } from '@solana-program/system'
import { parseEther } from 'ethers'
import { expect, it, vi } from 'vitest'
import { EProtocolOfExchange, ESwapQuoteKind, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { startExchange } from '../../../../tests/support/startExchange'
import type { LocalChain } from '../../../chains/LocalChain'
import { solChain } from '../../../chains/sol/solChain'

const [evm, sol] = ['evm--31337', 'sol--localnet']

/** Its first answers to a payout get lost. */
const forgetfulSolana = (timesLost: number): LocalChain => {
  const row = solChain()
  // Counts down over the life of one chain object, not per order. With 2, the first call leaves 1
  // and throws, the second leaves 0 and throws, and the third leaves -1 and answers. With 0 the
  // first call already answers.
  let left = timesLost
  return {
    ...row,
    start: async (home) => {
      const { bridge, ...chain } = await row.start(home)
      if (!bridge) throw new Error('No bridge')
      const payOut: typeof bridge.payOut = async (params) => {
        // The real payout goes first and the error comes after it, so the coins have moved
        // although the caller is told nothing. A bridge that took the error for a payout not made,
        // and paid afresh, would show up in the balance.
        const txid = await bridge.payOut(params)
        left -= 1
        if (left >= 0) throw new Error('Nobody hears this')
        return txid
      }
      return { ...chain, bridge: { ...bridge, payOut } }
    },
  }
}

/**
 * Each start gets a new wrapper with a new count, so a host started without timesLost loses
 * nothing.
 */
const startBridge = ({ stateDir, timesLost = 0 }: { stateDir: string; timesLost?: number }) =>
  startExchange({ stateDir, otherChains: [forgetfulSolana(timesLost)] })

it('pays each deposit out once, whatever gets lost', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'bridge-'))
  let host = await startBridge({ stateDir, timesLost: 2 })
  const solOwner = await generateKeyPairSigner()
  const ether = await host.createTrader()
  const readSol = async () =>
    (await host.ask('fetchAccount', { networkId: sol, accountAddress: solOwner.address })).balanceParsed
  expect(await readSol()).toBe('10')

  const build = async ({ from, to, amount }: { from: string; to: string; amount: string }) => {
    // The two owners change places with the direction: whoever pays on one chain is paid on the
    // other.
    const [userAddress, receivingAddress] =
      from === evm ? [ether.address, solOwner.address] : [solOwner.address, ether.address]
    const request = {
      fromTokenAddress: '',
      toTokenAddress: '',
      fromTokenAmount: amount,
      fromNetworkId: from,
      toNetworkId: to,
      protocol: EProtocolOfExchange.SWAP,
      userAddress,
      receivingAddress,
      kind: ESwapQuoteKind.SELL,
    }
    const [quote] = await host.ask('fetchSwapQuotes', request)
    const { deposit, orderId = '' } = await host.ask('buildSwap', {
      ...request,
      provider: quote?.info.provider ?? '',
    })
    if (!deposit) throw new Error('No deposit is asked for')
    return { quote, deposit, orderId }
  }
  // The network is the same for both directions, because a bridge order is found by its id alone.
  const readState = async (orderId: string) => host.ask('fetchSwapState', { networkId: evm, orderId })
  const waitForPayout = (orderId: string) =>
    vi.waitFor(async () => {
      // While answers get lost, reading the state fails too, since a read also tries the payout.
      // Such a failure becomes null, which doesn't match, so the wait goes on until SUCCESS or ten
      // seconds are over.
      const state = await readState(orderId).catch(() => null)
      expect(state).toMatchObject({ state: ESwapTxHistoryStatus.SUCCESS })
      return state
    }, 10_000)

  // There, while answers get lost.
  const there = await build({ from: evm, to: sol, amount: '0.5' })
  // One coin of the EVM chain gives 20 on Solana, so 0.5 gives 10.
  expect(there.quote).toMatchObject({ fromAmount: '0.5', toAmount: '10' })
  // Nothing has been paid in yet, so reading the order must not pay it out.
  expect(await readState(there.orderId)).toMatchObject({ state: ESwapTxHistoryStatus.PENDING })
  await ether.send({ to: there.deposit.to, value: parseEther(there.deposit.amount) })
  await waitForPayout(there.orderId)
  expect(await readSol()).toBe('20')

  // Back, while the host begins anew.
  const back = await build({ from: sol, to: evm, amount: '5' })
  const node = async (method: string, ...params: unknown[]) => {
    const body = [{ route: 'rpc' as const, params: { method, params } }]
    const { data } = await host.ask('proxyNetwork', { networkId: sol, body })
    return data[0]?.result
  }
  // A Solana transaction is only accepted with a recent blockhash. The block height set beside it
  // below is not part of the signed message, so any large number will do.
  const { value } = (await node('getLatestBlockhash')) as { value: { blockhash: string } }
  const message = pipe(
    createTransactionMessage({ version: 0 }),
    (empty) => setTransactionMessageFeePayerSigner(solOwner, empty),
    (paid) =>
      setTransactionMessageLifetimeUsingBlockhash(
        { blockhash: blockhash(value.blockhash), lastValidBlockHeight: 1_000_000_000n },
        paid,
      ),
    (timed) =>
      appendTransactionMessageInstruction(
        getTransferSolInstruction({
          source: solOwner,
          destination: address(back.deposit.to),
          amount: 5_000_000_000n,
        }),
        timed,
      ),
  )
  const tx = getBase64EncodedWireTransaction(await signTransactionMessageWithSigners(message))
  // Taken before the deposit is sent, so that the payout can't already be in it.
  const before = await host.node.getBalance(ether.address)
  await host.ask('sendTransaction', { networkId: sol, accountAddress: solOwner.address, tx })
  // Stopping straight after the deposit leaves the payout, or at least its confirmation, to the
  // next host, which knows of the order only from the state directory.
  await host.stop()
  host = await startBridge({ stateDir })
  expect(await waitForPayout(back.orderId)).toMatchObject({ dealReceiveAmount: '0.25' })
  await host.stop()
  host = await startBridge({ stateDir })
  // Asks again after another restart, for one order twice at once. Neither repetition may move
  // coins.
  await Promise.all([there, back, back].map(({ orderId }) => readState(orderId)))
  // Receiving costs no gas, so this sum is exact: 5 coins at 1/20 make 0.25. On Solana 20 less 5
  // leaves 15, minus a small network fee, hence the tolerance there.
  expect(await host.node.getBalance(ether.address)).toBe(before + parseEther('0.25'))
  expect(Number(await readSol())).toBeCloseTo(15, 4)

  await host.stop()
  await rm(stateDir, { recursive: true })
})
