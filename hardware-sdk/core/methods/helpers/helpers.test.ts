/*
 * Checks the helpers that the chain methods share: reading and writing paths, telling account
 * kinds from them, splitting requests for public keys into batches, and answering one item or a
 * bundle. Paths are tested as plain functions, while the rest runs against a method runner that
 * records what was sent and shown.
 */
import { describe, expect, it } from 'vitest'
import { createMethodRunner, exampleFeatures } from '@simulated-device/testing/createMethodRunner'
import { getOutputScriptType, getScriptType } from '@shared/accounts/scriptTypes'
import { EvmGetAddress } from '../evm/EvmGetAddress'
import { batchGetPublickeys } from './batchGetPublickeys'
import { getHDPath, serializedPath, validatePath } from './paths'

const HARDENED = 0x80000000
const path = "m/44'/60'/0'/0/0"
const address_n = [44 + HARDENED, 60 + HARDENED, HARDENED, 0, 0]

describe('paths', () => {
  it('are read, and written as they were', () => {
    expect(getHDPath(path)).toEqual(address_n)
    // Capitals are read too, the root "M" included.
    expect(getHDPath(path.toUpperCase())).toEqual(address_n)
    expect(serializedPath(address_n)).toBe(path)
    expect(getHDPath('m')).toEqual([])
    // A list may mix numbers and digit strings. The unhardened 60 stays unhardened.
    expect(validatePath([44 + HARDENED, 60, '1'])).toEqual([44 + HARDENED, 60, 1])
    expect(validatePath(path, 3, true)).toEqual(address_n.slice(0, 3))
  })

  // Any of these could name another key.
  it.each<[unknown, string]>([
    ["44'/60'", 'Not a valid path'],
    ['m/a', 'Not a valid path'],
    ['m/0h', 'Not a valid path'],
    ['m/2147483648', 'Not a valid path'],
    ['m/-1', 'negative'],
    [[-1], 'negative'],
    [[1.5], 'Not a valid path'],
    [[2 ** 32], 'Not a valid path'],
    ['m/0/1', 'Not a valid path'],
    [undefined, 'Not a valid path'],
  ])('are refused: %j', (wrong, text) => {
    // Except for 'm/0/1', each fails while it is read, before its length counts, so the expected
    // text belongs to the value itself.
    expect(() => validatePath(wrong, 3)).toThrow(text)
    // 'm/0/1' is a good path with two indexes where three are wanted, so without a minimum it
    // passes.
    if (wrong !== 'm/0/1') expect(() => validatePath(wrong)).toThrow(text)
  })

  it.each([
    ["m/44'", 'SPENDADDRESS', 'PAYTOADDRESS'],
    ["m/48'", 'SPENDMULTISIG', 'PAYTOMULTISIG'],
    ["m/49'", 'SPENDP2SHWITNESS', 'PAYTOP2SHWITNESS'],
    ['m/49/0', 'SPENDP2SHWITNESS', 'PAYTOP2SHWITNESS'],
    ["m/84'", 'SPENDWITNESS', 'PAYTOWITNESS'],
    ["m/10025'", 'SPENDTAPROOT', 'PAYTOTAPROOT'],
    ['m', 'SPENDADDRESS', 'PAYTOADDRESS'],
  ])('tell the kind of account: %s', (at, spent, paid) => {
    expect([getScriptType(getHDPath(at)), getOutputScriptType(getHDPath(at))]).toEqual([spent, paid])
  })
})

describe('public keys', () => {
  const read = async (
    device: object,
    items = Array.from({ length: 25 }, (_, at) => ({ address_n: [44, 0, at] })),
  ) => {
    const runner = createMethodRunner({ features: { ...exampleFeatures, ...device } })
    const { public_keys } = await batchGetPublickeys(runner.device, items, 'secp256k1', 0)
    // A batch that was lost or asked for twice would leave fewer distinct keys than items.
    expect(new Set(public_keys).size).toBe(items.length)
    return runner.sent.map(({ message }) => ('paths' in message ? message.paths?.length : undefined))
  }

  it('are asked for in as few exchanges as the model takes', async () => {
    // 25 items at 20 to a request make 20 and 5, and at 10 they make 10, 10 and 5.
    expect(await read({})).toEqual([20, 5])
    expect(await read({ kelvra_device_type: 'ZELK' })).toEqual([10, 10, 5])
    // Two indexes are refused, while the three of the items above pass.
    await expect(read({}, [{ address_n: [44, 0] }])).rejects.toThrow('Path length must be greater than 3')
    await expect(read({ kelvra_firmware_version: '3.0.0' })).rejects.toThrow('not supported')
  })
})

it('answers one item with one answer, and a list with a list', async () => {
  const { run, shown } = createMethodRunner()
  const answer = { path, address: '0x9858EfFD232B4033E47d90003D41EC34EcaEda94' }
  expect(await run(EvmGetAddress, { path, showOnKelvra: null })).toEqual(answer)
  expect(await run(EvmGetAddress, { bundle: [{ path, showOnKelvra: false }] })).toEqual([answer])
  // Two calls were made, but the one with showOnKelvra false shows nothing.
  expect(shown).toHaveLength(1)
  await expect(run(EvmGetAddress, { bundle: [] })).rejects.toThrow('Parameter "bundle" is empty.')
})
