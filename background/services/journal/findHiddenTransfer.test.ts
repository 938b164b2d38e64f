/*
 * Pays a friend 1 on a local test chain, has another transaction with the same nonce mined, and
 * then looks whether paying the same again brings up a question. The outer cases differ in when
 * the rival gets in, the inner ones in what it pays and whether the account's key signed it.
 */
import { JsonRpcSigner, parseEther, parseUnits, Wallet } from 'ethers'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { createSendTestSet, prepareEvmPayment, startSendTestChain } from '../../testing/createSendTestSet'
import { findSame } from '../../testing/findSame'

let chain: Awaited<ReturnType<typeof startSendTestChain>>
beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())

const [friend, other] = [Wallet.createRandom().address, Wallet.createRandom().address]
/**
 * A node swaps a waiting transaction for one with the same nonce only at a clearly higher fee, so
 * the rival bids high.
 */
const gasPrice = parseUnits('500', 'gwei')
const newFees = { maxFeePerGas: gasPrice, maxPriorityFeePerGas: gasPrice }

describe.each([
  { end: 'refused, as its place is taken', isRefused: true },
  { end: 'replaced while it waits', isRefused: false },
])('a payment that is $end', ({ isRefused }) => {
  // A rival of 1.003 to the same friend is near enough to 1 to keep the question, one of 0.5
  // isn't.
  it.each([
    { what: 'another payment', to: other, amount: '1', type: 0, isAsked: false },
    { what: 'a far smaller one', to: friend, amount: '0.5', type: 1, isAsked: false },
    { what: 'a call', to: other, amount: '1', type: 2, data: '0x12345678', isAsked: false },
    { what: 'the same bill at another price', to: friend, amount: '1.003', type: 2, isAsked: true },
    { what: 'what nobody has signed', to: other, amount: '1', type: 0, isForged: true, isAsked: true },
  ])('is asked about when $what has it: $isAsked', async ({ amount, isForged, isAsked, ...rival }) => {
    const key = Wallet.createRandom()
    const { startApp: _startApp, ...app } = await createSendTestSet({ ...chain, key })
    const { account, address, backgroundApi } = app
    const takePlace = async () => {
      await chain.node.send('anvil_impersonateAccount', [address])
      const sender = isForged ? new JsonRpcSigner(chain.node, address) : key.connect(chain.node)
      const fee = rival.type === 2 ? newFees : { gasPrice }
      const value = parseEther(amount)
      // A fresh key's first payment takes nonce 0 too, so only one of the two can get into a
      // block.
      await sender.sendTransaction({ ...rival, ...fee, value, nonce: 0, gasLimit: 50_000 })
      await chain.mine()
    }
    const { serviceJournal, serviceSend } = backgroundApi
    const payment = await prepareEvmPayment({ ...app, to: friend, amount: '1' })
    if (isRefused) {
      // The rival is mined before the payment gets its answer, so the nonce is already spent.
      chain.carry.mockImplementation(async ({ call, answer }) => {
        if (call === 'send-transaction') await takePlace()
        return answer()
      })
      await expect(serviceSend.batchSignAndSendTransaction(payment)).rejects.toThrow(/another device/)
      chain.carry.mockImplementation(({ answer }) => answer())
    } else {
      await serviceSend.batchSignAndSendTransaction(payment)
      await takePlace()
      const accounts = [{ networkId: account.networkId, accountAddress: address }]
      // The journal has to learn of the rival before the question is put.
      await serviceJournal.look({ accounts, toldTxs: [] })
    }
    expect((await findSame(app, { to: friend, amount: '1' })) !== undefined).toBe(isAsked)
  })
})
