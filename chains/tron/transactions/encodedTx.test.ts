/*
 * Tests the way of a transaction from contract to id and back: writeEncodedTx encodes it,
 * readEncodedTx checks one from outside, readBuiltTx compares one with what was asked for, and
 * readStep reads what a contract does. The expected ids come from the nodes' documentation and the
 * client library, so that the encoder isn't checked against itself. The cases for refusals start
 * from one small transfer and change a single thing at a time.
 */
import { expect, it } from 'vitest'
import { toBase58Address } from '../addresses/tronAddress'
import { readEncodedTx, writeEncodedTx } from './encodedTx'
import { buildContract } from '../core/rawData'
import { readBuiltTx } from '../core/readBuiltTx'
import { readStep } from './steps'

/**
 * Addresses in hex have 21 bytes: 41 for the chain, then the 20 of the account.
 */
const owner_address = '41c8599111f29c1e1e061265b4af93ea1f274ad78a'
const other = '41a614f803b6fd780986a42c78ec9c7f77e6ded13c'
/**
 * With the timestamp below, a payment lives for 59365 ms, just under a minute.
 */
const block = { ref_block_bytes: '5e4b', ref_block_hash: '47c9dc89341b300d', expiration: 1591089627000 }
const timestamp = 1591089567635

it('writes the example of the nodes’ documentation', () => {
  const contract = buildContract('TransferContract', {
    amount: 1000,
    owner_address: '41608f8da72479edc7dd921e4c30bb7e7cddbe722e',
    to_address: '41e9d79cc47518930bc322d9bf7cddd260a0260a8d',
  })
  expect(writeEncodedTx({ ...block, timestamp, contract: [contract] })).toMatchObject({
    txID: '77ddfa7093cc5f745c0d3a54abb89ef070f983343c05e0f89e5a52f3e5401299',
    raw_data_hex:
      '0a025e4b220847c9dc89341b300d40f8fed3a2a72e5a66080112620a2d747970652e676f6f676c65617069732e636f6d2f70726f746f636f6c2e5472616e73666572436f6e747261637412310a1541608f8da72479edc7dd921e4c30bb7e7cddbe722e121541e9d79cc47518930bc322d9bf7cddd260a0260a8d18e8077093afd0a2a72e',
  })
})

/**
 * Shared by three rows. The amount in the first row, 2^53 - 1, is far above 32 bits, so an encoder
 * that used JavaScript's bitwise operators on it would give another id.
 */
const energy = { owner_address, resource: 'ENERGY', receiver_address: other } as const
// The ids are those of the chain's client library.
it.each([
  [
    buildContract('TransferContract', { owner_address, to_address: other, amount: Number.MAX_SAFE_INTEGER }),
    '717bd1e830ba468e451d1271752006ba3f4866df91b3eb434300eea38a3efe49',
  ],
  [
    buildContract('TransferAssetContract', {
      asset_name: '31303032303030',
      owner_address,
      to_address: other,
      amount: 5,
    }),
    'aab803835908bdc5535b0899cbba0184c75620f900334a3de2dc9da936baff79',
  ],
  [
    buildContract('TriggerSmartContract', {
      owner_address,
      contract_address: other,
      call_value: 7,
      data: `a9059cbb${other.slice(2).padStart(64, '0')}${'1'.padStart(64, '0')}`,
      call_token_value: 3,
      token_id: 1002000,
    }),
    'd12d2629fa53596bd913fd7c48f843ee75fb56c85fd2a5b48a29f39d6a1034fb',
  ],
  [
    buildContract('VoteWitnessContract', {
      owner_address,
      votes: [
        { vote_address: other, vote_count: 2 },
        { vote_address: owner_address, vote_count: 300 },
      ],
    }),
    '3ffdd25736f1b1cbce2214c8f15b5f89929035b7566d71e998b9deb634bbf657',
  ],
  [
    buildContract('WithdrawBalanceContract', { owner_address }),
    'a936b0bccdc484924c59eb60ef438df8c019a80dd0cd51c40467171962b53919',
  ],
  [
    buildContract('UnfreezeBalanceContract', energy),
    'ec9223a953b7ceb00844a90b9c3010fd8b18c0a73c153ccbf57f46308f67d2d1',
  ],
  [
    buildContract('FreezeBalanceV2Contract', {
      owner_address,
      frozen_balance: 1000000,
      resource: 'TRON_POWER',
    }),
    'a56181d811d2afd4fbb07c9bb300d21f8d09d4beec3f123e9bd16bca8e090ee0',
  ],
  [
    buildContract('UnfreezeBalanceV2Contract', {
      owner_address,
      unfreeze_balance: 1000000,
      resource: 'ENERGY',
    }),
    '880c971ba5cca94007e3beaebc78adbf066261e95cb5626f394311a937fda7b9',
  ],
  [
    buildContract('WithdrawExpireUnfreezeContract', { owner_address }),
    '2bf8c78acea1644e10373c367b7595783bf6c131e2b77841c9176ea7bfb4fae8',
  ],
  [
    buildContract('CancelAllUnfreezeV2Contract', { owner_address }),
    '507b06cb471dad9ea270d181bfbb75b9dce465492fb5fb7b99431e9e53ffd23d',
  ],
  [
    buildContract('DelegateResourceContract', {
      ...energy,
      balance: 1000000,
      lock: true,
      lock_period: 86400,
    }),
    '8e09ccfef60897bd8c8b8a61f360289b52dca5e4cda18e5dbc0679812e9b7a7f',
  ],
  [
    buildContract('UnDelegateResourceContract', { ...energy, balance: 1000000 }),
    '7b82beb015c6fc12c0fdc6943fe65e9aa80e2826e83ab931e80e7829921bb7ea',
  ],
])('writes and reads $type', (contract, txID) => {
  // Memo, permission and fee limit go into each row, as they are part of the bytes under the id.
  // 1e8 sun are 100 TRX.
  const memo = '4772c3bc657a69'
  const data = {
    ...block,
    data: memo,
    contract: [{ ...contract, Permission_id: 2 }],
    timestamp,
    fee_limit: 1e8,
  }
  // Besides the id, the fields have to come back as they were given.
  expect(writeEncodedTx(data)).toMatchObject({ txID, raw_data: data })
})

const asked = buildContract('TransferContract', { owner_address, to_address: other, amount: 5 })
/**
 * The changes go in before encoding, so id and hex fit the changed fields.
 */
const build = (changes: object = {}) => writeEncodedTx({ ...block, timestamp, contract: [asked], ...changes })

it('reads a transaction with readable addresses, and none whose parts contradict each other', () => {
  const value = {
    owner_address: toBase58Address(owner_address),
    to_address: toBase58Address(other),
    amount: 5,
  }
  const readable = { ...block, timestamp, contract: [buildContract('TransferContract', value)] }
  // Base58 addresses are another way to write the same transaction: it is read into the hex form,
  // and the id still fits.
  expect(readEncodedTx({ ...build(), visible: true, raw_data: readable })).toEqual(build())

  // Another permission changes the bytes, and with them both values. Each is swapped in alone
  // below, so that it contradicts the rest.
  const { txID, raw_data_hex } = build({ contract: [{ ...asked, Permission_id: 2 }] })
  // The transaction with two contracts has a fitting id and hex, so it is their number that is
  // refused. The last row names a type that can be signed, but with the fields of a transfer,
  // which that type doesn't have.
  const wrong: [object, string][] = [
    [{ txID }, 'id of another'],
    [{ raw_data_hex }, 'id of another'],
    [build({ contract: [asked, asked] }), 'one contract'],
    [{ raw_data: { ...build().raw_data, scripts: '00' } }, 'Unknown field: scripts'],
    [{ raw_data: { contract: [{ ...asked, type: 'AccountPermissionUpdateContract' }] } }, "can't be signed"],
    [{ raw_data: { contract: [{ ...asked, type: 'WithdrawBalanceContract' }] } }, "can't be signed"],
  ]
  for (const [changes, problem] of wrong) {
    expect(() => readEncodedTx({ ...build(), ...changes })).toThrow(problem)
  }
})

it('takes from the server what was asked for, and nothing else', () => {
  const read = (builtTx: unknown) => readBuiltTx({ builtTx, contract: asked, maxFeeLimit: 100 })
  // The limit itself is still allowed: 100 passes here, and 101 fails below.
  expect(read(build({ fee_limit: 100 }))).toEqual(build({ fee_limit: 100 }))
  const toStranger = { owner_address, to_address: owner_address, amount: 5 }
  // Each of these is consistent in itself, so readEncodedTx lets it pass. readBuiltTx finds the
  // difference when it encodes the asked contract in its place. A memo shows because it is left
  // out of that encoding.
  for (const changes of [
    { contract: [buildContract('TransferContract', toStranger)] },
    { contract: [buildContract('TransferContract', { ...asked.parameter.value, amount: 6 })] },
    { contract: [{ ...asked, Permission_id: 2 }] },
    { data: '00' },
  ]) {
    expect(() => read(build(changes))).toThrow('another transaction')
  }
  expect(() => read(build({ fee_limit: 101 }))).toThrow('may cost 101 sun')
})

it('reads whom a token pays, also by an address with its version byte, which contracts overlook', () => {
  // other has 42 hex digits, so 22 zeros go before it and its 41 lies in the padding. Contracts
  // take the last 40 digits, and the reader has to find the same recipient.
  const data = `a9059cbb${other.padStart(64, '0')}${'5'.padStart(64, '0')}`
  const call = buildContract('TriggerSmartContract', { owner_address, contract_address: other, data })
  const to = toBase58Address(other)
  // other is both the token and the recipient here, hence one address for both.
  expect(readStep(call)).toEqual({ kind: 'transfer', to, token: to, units: 5n })
})

// approve sets the allowance, so 0 matters: it takes an earlier one away. An increase by 0 changes
// nothing and isn't read as a step.
it.each([
  ['approve', '095ea7b3', 0n, true],
  ['increaseApproval', 'd73dd623', 5n, true],
  ['increaseAllowance', '39509351', 5n, true],
  ['increaseApproval', 'd73dd623', 0n, false],
])('reads who may take from then on: %s %s %d', (_name, selector, units, isRead) => {
  // Decimal digits pass for hex here, which holds for units below 10.
  const data = `${selector}${other.padStart(64, '0')}${units.toString().padStart(64, '0')}`
  const call = buildContract('TriggerSmartContract', { owner_address, contract_address: other, data })
  const to = toBase58Address(other)
  expect(readStep(call)).toEqual(isRead ? { kind: 'approve', to, token: to, units } : undefined)
})
