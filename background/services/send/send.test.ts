import { formatEther, parseEther, Transaction, Wallet } from 'ethers'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { vaultFactory } from '@chains/vaults/vaultFactory'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { createSendTestSet, networkId, preparePayment, startSendTestChain } from './createSendTestSet'

const { Pending, Confirmed } = EDecodedTxStatus
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
beforeEach(() => void chain.onSend.mockReset().mockImplementation((answer) => answer()))

type App = Awaited<ReturnType<typeof createSendTestSet>>

const newAddress = () => Wallet.createRandom().address
const readBalance = async (address: string) => formatEther(await chain.node.getBalance(address))
const readHistory = async ({ backgroundApi, account }: Pick<App, 'backgroundApi' | 'account'>) =>
  (await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)).map(({ decodedTx }) => decodedTx)
/** One entry, confirmed, and the recipient was paid once. */
const expectPaidOnce = async (app: Pick<App, 'backgroundApi' | 'account'>, to: string, amount = '1.0') => {
  await vi.waitFor(
    async () => {
      await app.backgroundApi.serviceHistory.fetchAccountHistory(app.account)
      expect((await readHistory(app)).map(({ status }) => status)).toEqual([Confirmed])
    },
    { timeout: 10_000, interval: 300 },
  )
  expect(await readBalance(to)).toBe(amount)
}

it('keeps each payment as it was signed, and counts on from those that are pending', async () => {
  const app = await createSendTestSet()
  const { backgroundApi, account, address } = app
  const [friend, other] = [newAddress(), newAddress()]
  const first = await preparePayment({ ...app, to: friend, amount: '1.5' })
  const [result] = await backgroundApi.serviceSend.batchSignAndSendTransaction(first)
  const signed = Transaction.from(result?.signedTx.rawTx)
  expect(signed).toMatchObject({ to: friend, value: parseEther('1.5'), nonce: 0, from: address })

  const [entry] = await readHistory(app)
  const fee = (signed.maxFeePerGas ?? 0n) * signed.gasLimit
  expect(entry).toMatchObject({
    txid: signed.hash,
    status: Pending,
    nonce: 0,
    totalFeeInNative: formatEther(fee),
    actions: [{ assetTransfer: { sends: [{ to: friend, amount: '1.5' }] } }],
  })

  const second = await preparePayment({ ...app, to: other, amount: '0.25' })
  expect(second.unsignedTxs[0]?.nonce).toBe(1)
  await backgroundApi.serviceSend.batchSignAndSendTransaction(second)
  // Somebody else's transaction has a nonce, too.
  const payer = await chain.node.getSigner(0)
  const gift = await payer.sendTransaction({ to: address, value: 5n })
  await chain.node.waitForTransaction(gift.hash)
  await backgroundApi.serviceHistory.fetchAccountHistory(account)
  expect(await backgroundApi.serviceSend.getNextNonce({ ...account, accountAddress: address })).toBe(2)

  await chain.node.waitForTransaction(signed.hash)
  await vi.waitFor(async () => {
    const { txs } = await backgroundApi.serviceHistory.fetchAccountHistory(account)
    const own = txs.filter(({ decodedTx }) => decodedTx.signer.toLowerCase() === address.toLowerCase())
    expect(own.map(({ decodedTx }) => [decodedTx.nonce, decodedTx.status])).toEqual([
      [1, Confirmed],
      [0, Confirmed],
    ])
  })
  expect([await readBalance(friend), await readBalance(other)]).toEqual(['1.5', '0.25'])
})
