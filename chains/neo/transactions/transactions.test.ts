/*
 * Checks the writing of Neo transactions against a known id, and the transfer script by a round
 * trip through its writer and reader.
 */
import { base64 } from '@scure/base'
import { expect, it } from 'vitest'
import { getScriptHash } from '../addresses/neoAddress'
import { readTransferScript, writeTransferScript } from '../script/transferScript'
import { getTxid } from './signTx'
import { writeUnsignedTx } from './writeTransaction'

const from = 'NZR5RJpeRqjP3aHFGoiKMDkCLfgxRuMLzh'
const to = 'NicRGgTza9wnjHTtvhnnHDcAQ1WfEFJeSp'
const tokenScriptHash = '0xef4073a0f2b305a38ec4050e4d3d28bc40ea63f5'

it('writes a transaction that the network has under the same id', () => {
  const bytes = writeUnsignedTx({
    version: 0,
    nonce: 132_167_099,
    sysfee: '11119242',
    netfee: '122862',
    validuntilblock: 968_979,
    signers: [{ account: getScriptHash(from), scopes: 'CalledByEntry' }],
    attributes: [],
    script: base64.encode(writeTransferScript({ from, to, tokenScriptHash, units: 10n })),
    witnesses: [],
  })
  // The id is a hash of the bytes, so a field of the wrong size or in the wrong place would change
  // it.
  expect(getTxid(bytes)).toBe('0x3817acb8256387f557dd1cc8ea1e3e15d28e5c608ae8a8b57ccf09edff521b7b')
})

// The amounts lie around edges of number encoding: NeoVM has single opcodes up to 16, 128 is too
// big for a signed byte, and 2 ** 63 for a signed 64-bit number.
it.each([0n, 16n, 17n, 127n, 128n, 150_000_000n, 2n ** 63n, 2n ** 128n])(
  'reads back an amount of %s',
  (units) => {
    const transfer = { from, to, tokenScriptHash, units }
    expect(readTransferScript(writeTransferScript(transfer))).toEqual(transfer)
  },
)
