import { Address, beginCell, contractAddress } from '@ton/core'
import { expect, it } from 'vitest'
import { readBagOfCellsText } from '../cells/bagOfCells'
import { findJettonMaster } from './findJettonMaster'

const [owner, master, other] = [1, 2, 3].map((byte) => new Address(0, Buffer.alloc(32, byte)))
const code = beginCell().storeUint(7, 8).endCell()
const read = (cell: typeof code) => readBagOfCellsText(cell.toBoc().toString('base64'))

it.each([
  ['plain', 0, code],
  ['that can be locked', 4, undefined],
])('reads the jetton of a wallet %s, and believes no other', (_kind, lockWidth, inner) => {
  const keep = ({ lock = 0, units = 0, jetton = master }) =>
    beginCell()
      .storeUint(lock, lockWidth)
      .storeCoins(units)
      .storeAddress(owner)
      .storeAddress(jetton)
      .storeMaybeRef(inner)
      .endCell()
  // A contract's address is the hash of its first code and data, so it is made from an empty,
  // unlocked wallet, while the data read later may hold 250 units and a lock.
  const address = contractAddress(0, { code, data: keep({}) }).toString()
  const find = (data: typeof code, codeNow = code) =>
    findJettonMaster({ address, code: read(codeNow), data: read(data) })
  // Zero bits can hold no 3, so the plain wallet keeps 0.
  const lock = lockWidth && 3
  for (const units of [0, 250]) expect(find(keep({ units, lock }))).toBe(master.toString())
  // Another master or other code would give another address.
  expect(find(keep({ units: 250, jetton: other }))).toBeUndefined()
  expect(find(keep({ units: 250 }), beginCell().endCell())).toBeUndefined()
})
