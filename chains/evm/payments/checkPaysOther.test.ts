/*
 * Checks when another transaction with the same nonce counts as a different payment. Each case
 * really signs its rival with the owner's key, then passes it on as a node would tell it, next to
 * a payment of 1000 units to a friend.
 */
import { Interface, Transaction, Wallet } from 'ethers'
import { expect, it } from 'vitest'
import { createDecodedTx } from '../../testing/testRecords'
import { checkPaysOther } from './checkPaysOther'

const key = Wallet.createRandom()
const [token, friend, other] = [1, 2, 3].map((digit) => `0x${String(digit).repeat(40)}`)
const erc20 = new Interface(['function transfer(address to, uint256 value)'])
const transfer = (to: string | undefined, units: number) => ({
  to: token,
  data: erc20.encodeFunctionData('transfer', [to, units]),
})
const sent = { type: 0, gasLimit: '0x15f90', gasPrice: '0x7', nonce: 3, chainId: 1 }

// Amounts may differ by one percent: 1003 is off by 3, and 3 * 100 isn't more than 1000, while
// 1100 is off by 100, and 10000 is.
it.each([
  ['tokens for somebody else', transfer(other, 1000), true],
  ['far more of them', transfer(friend, 1100), true],
  ['the same bill at another price', transfer(friend, 1003), false],
  ['a call that names the same recipient', { to: other, data: `0x12345678${friend?.slice(2)}` }, false],
  ['a payment of another network', { ...transfer(other, 1000), chainId: 10 }, false],
  ['a payment with another nonce', { ...transfer(other, 1000), nonce: 2 }, false],
])('takes %s for another payment: %s', async (_what, fields, paysOther) => {
  const signed = Transaction.from(await key.signTransaction({ ...sent, ...fields }))
  const { r, s, v } = signed.signature ?? {}
  // Without its chainId the rival is rebuilt for chain 1. A signature made for chain 10 then
  // yields another sender.
  const rival = { ...sent, ...fields, chainId: undefined, r, s, v }
  const decodedTx = createDecodedTx({
    owner: key.address,
    nonce: 3,
    encodedTx: { ...sent, ...transfer(friend, 1000) },
  })
  expect(checkPaysOther({ decodedTx, rival, chainId: '1' })).toBe(paysOther)
})
