/*
 * Compares toNodeForm with the formatter of the Lumos library on a whole transaction, then sends
 * cells through toNodeForm and back through readCell. The second test needs no node, as the
 * written form is fed straight to the reader.
 */
import { ParamsFormatter } from '@ckb-lumos/rpc'
import { expect, it } from 'vitest'
import { createKeyLock } from '../addresses/ckbAddress'
import { writeTokenAmount } from '../cells/tokens'
import { tokenPrograms } from '../core/deployments'
import { composeTx } from '../transactions/composeTx'
import { readCell, toNodeForm } from './nodeForm'

const lock = createKeyLock(`0x${'12'.repeat(20)}`)
const outPoint = { txHash: `0x${'ab'.repeat(32)}`, index: '0x1' }
const [program] = tokenPrograms
const type = program && { codeHash: program.codeHash, hashType: program.hashType, args: '0x01' }

it('writes transactions as the chain’s own client does', () => {
  const plan = composeTx({
    coins: [{ outPoint, cellOutput: { capacity: '0x174876e800', lock }, data: '0x' }],
    payment: { lock, type, data: writeTokenAmount(5n), capacity: 20_000_000_000n },
    changeLock: lock,
    getFee: () => 2000n,
  })
  if ('shortage' in plan) throw new Error(plan.shortage)
  const { tx } = plan
  // Without entries here, the comparison below would say nothing of how depType is written.
  expect(tx.cellDeps).toHaveLength(2)
  expect(toNodeForm(tx)).toEqual(ParamsFormatter.toRawTransaction(tx))
})

// "data9" is no hash type that readScript accepts, so the whole cell has to vanish instead of
// coming back without its type.
it.each([
  ['plain coins', {}, {}],
  ['a token', { type }, { type }],
  ['a program that it doesn’t know', { type: { ...type, hashType: 'data9' } }, undefined],
])('reads a cell with %s', (_name, fields, expected) => {
  const output = { capacity: '0x5', lock, ...fields }
  const cell = readCell(toNodeForm({ outPoint, output, outputData: '0x' }))
  expect(cell?.cellOutput).toEqual(expected && { capacity: '0x5', lock, ...expected })
})
