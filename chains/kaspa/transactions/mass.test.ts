import { expect, it } from 'vitest'
import { createFriend, getScript } from '../../../tests/support/kaspa/kaspaPeer'
import { getMass } from './mass'

const script = getScript(createFriend())
const toCoins = (amounts: number[]) =>
  amounts.map((amount, vout) => ({ txid: '', vout, script, amount: BigInt(Math.round(amount * 1e8)) }))

// Small outputs weigh more, unless coins as small go away with them.
it.each([
  [[100], [50, 49.99], 2036],
  [[100], [0.2, 99.79], 50_000],
  [[0.5], [0.2, 0.29], 64_482],
  [[0.25, 0.25], [0.2, 0.29], 4_482],
  [[0.3, 0.3, 0.3], [0.2, 0.69], 4272],
])('weighs %j that become %j', (inputs, outputs, mass) => {
  expect(getMass({ inputs: toCoins(inputs), outputs: toCoins(outputs) })).toBe(mass)
})
