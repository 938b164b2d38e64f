/*
 * Holds one fixed account per chain, mostly with an unsigned transaction, and builds from it what
 * each method is given, answers and shows. The fixtures often go in whole as `params`, so their
 * `address` and `publicKey` travel along. Amounts in `shown` are worked out from the raw bytes, so
 * a changed transaction needs changed rows. Handlers for chains without a simulation echo what
 * they receive, which lets the cases check how parameters reach the device.
 */
import { expect } from 'vitest'
import type { DeviceHandlers } from '@simulated-device/firmware/DeviceSide'
import { addressCase, hex, publicKeyCase, type MethodCases } from './MethodCase'

/**
 * Checks only the form, 64 bytes as hex. Tron's signatures have 65 and use their own matcher.
 */
const signature = hex(64)
/** "Grüezi". */
const text = '4772c3bc657a69'
/**
 * The recipient's 32 bytes without `0x`, as the raw Aptos and Sui transactions embed them. The
 * expected rows put the prefix in front.
 */
const friend = 'c'.repeat(64)

/**
 * The last instruction transfers `0500000000000000`, little-endian 5 lamports, hence 0.000000005
 * SOL, to an account of 32 bytes `02`. The instructions before it set a compute limit and a unit
 * price of 0, so the fee is just that of one signature, 5000 lamports or 0.000005 SOL.
 */
const solana = {
  path: "m/44'/501'/0'/0'",
  address: 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk',
  publicKey: 'f036276246a75b9de3349ed42b15e232f6518fc20f5fcd4f1d64e81f9bd258f7',
  rawTx:
    '01000204f036276246a75b9de3349ed42b15e232f6518fc20f5fcd4f1d64e81f9bd258f7020202020202020202020202020202020202020202020202020202020202020200000000000000000000000000000000000000000000000000000000000000000306466fe5211732ffecadba72c39be7bc8ce5bbc5f7126b2c439b3a40000000f036276246a75b9de3349ed42b15e232f6518fc20f5fcd4f1d64e81f9bd258f70303000502c2010000030009030000000000000000020200010c020000000500000000000000',
}
/**
 * The amount is the closing varint `c096b102`: 64 + 22·128 + 49·16384 + 2·2097152 = 5,000,000 sun,
 * or 5 TRX.
 */
const tron = {
  path: "m/44'/195'/0'/0/0",
  address: 'TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH',
  rawTx:
    '5a68080112640a2d747970652e676f6f676c65617069732e636f6d2f70726f746f636f6c2e5472616e73666572436f6e747261637412330a1541c8599111f29c1e1e061265b4af93ea1f274ad78a1215415cbdd86a2fa8dc4bddd8a8f69dba48572eec07fb18c096b102',
}
/**
 * The address is the public key in hex. The transaction holds it twice, first as 64 characters of
 * text and then as 32 raw bytes, so both must change together. The amount is a 16-byte
 * little-endian number, 5·10^24 yocto, or 5 NEAR.
 */
const near = {
  path: "m/44'/397'/0'",
  address: '5510e2b44cae6eb807e3e0e45d579dda058c274abcba15e5cb84636f5d1ee412',
  rawTx:
    '4000000035353130653262343463616536656238303765336530653435643537396464613035386332373461626362613135653563623834363336663564316565343132005510e2b44cae6eb807e3e0e45d579dda058c274abcba15e5cb84636f5d1ee41201000000000000000b000000667269656e642e6e6561720000000000000000000000000000000000000000000000000000000000000000010000000300000025a4000a8bca22040000000000',
}
/**
 * `0065cd1d00000000` is 500,000,000 octas, or 5 APT. The fee shown is the highest possible one:
 * 200,000 units of gas (`400d03…`) at a price of 100 make 20,000,000 octas, or 0.2 APT.
 */
const aptos = {
  path: "m/44'/637'/0'/0'/0'",
  address: '0xeb663b681209e7087d681c5d3eed12aaa8e1915e7c87794542c3f96e94b3d3bf',
  publicKey: 'a686f0309ab80312979606cfccc10ea2740147ae6888351488d11c46f08fbf60',
  rawTx: `eb663b681209e7087d681c5d3eed12aaa8e1915e7c87794542c3f96e94b3d3bf01000000000000000200000000000000000000000000000000000000000000000000000000000000010d6170746f735f6163636f756e74087472616e73666572000220${friend}080065cd1d00000000400d0300000000006400000000000000010000000000000001`,
}
/**
 * Recipient and sender are the same key, which is why the case expects the account's own address
 * as the first row. `ce004c4b40` is 5,000,000 microalgos and `cd03e8` is 1000, so 5 and 0.001
 * ALGO.
 */
const algorand = {
  path: "m/44'/283'/0'/0'/0'",
  address: 'EP2D7TV7IAFANZHK3B6QLKB53N5UTD7RARVXZTWCPCRQQBKYVGM2XIMT2Q',
  rawTx:
    '88a3616d74ce004c4b40a3666565cd03e8a2667601a26768c420c061c4d8fc1dbdded2d7604be4568e3f6d041987ac37bde4b620b5ab39248adfa26c7609a3726376c42023f43fcebf400a06e4ead87d05a83ddb7b498ff1046b7ccec278a3080558a999a3736e64c42023f43fcebf400a06e4ead87d05a83ddb7b498ff1046b7ccec278a3080558a999a474797065a3706179',
}
/**
 * Kept as an object and turned into hex of its JSON in the case. The memo's umlaut takes two bytes
 * there, so it also checks that text is read as UTF-8. Six decimals turn 5000000 uosmo into 5 OSMO
 * and 2500 into 0.0025.
 */
const cosmos = {
  path: "m/44'/118'/0'/0/0",
  address: 'cosmos19rl4cm2hmr8afy4kldpxz3fka4jguq0auqdal4',
  publicKey: '024f4e2ad99c34d60b9ba6283c9431a8418af8673212961f97a77b6377fcd05b62',
  transaction: {
    chain_id: 'osmosis-1',
    account_number: '1',
    sequence: '0',
    fee: { amount: [{ denom: 'uosmo', amount: '2500' }], gas: '1' },
    msgs: [
      {
        type: 'cosmos-sdk/MsgSend',
        value: {
          from_address: 'osmo1own',
          to_address: 'osmo1friend',
          amount: [{ denom: 'uosmo', amount: '5000000' }],
        },
      },
    ],
    memo: 'Grüezi',
  },
}
/**
 * Has no raw transaction: the case passes fields, and the answer brings the serialized form.
 * Amounts are in drops, a millionth of an XRP, so 5,000,000 is 5 XRP and a fee of 12 is 0.000012
 * XRP.
 */
const xrp = {
  path: "m/44'/144'/0'/0/0",
  address: 'rHsMGQEkVNJmpGWs8XUBoTBiAAbwxZN5v3',
  publicKey: '031d68bc1a142e6766b2bdfb006ccfe135ef2e0e2e94abb5cf5c9ab6104776fbae',
}
/**
 * `00f2052a01000000` is 5,000,000,000 MIST, or 5 SUI. The fee row is the gas budget near the end,
 * `80841e0000000000`, which is 2,000,000 MIST or 0.002 SUI. The account's address stands in it
 * twice, as sender and as owner of the gas.
 */
const sui = {
  path: "m/44'/784'/0'/0'/0'",
  address: '0x5e93a736d04fbb25737aa40bee40171ef79f65fae833749e3c089fe7cc2161f1',
  publicKey: '900b4d81eecea3df2f74b14200c4f4cf3f49afaca7a634ffd2cf6ff82bdaecf2',
  rawTx: `000000000002000800f2052a010000000020${friend}02020001010000010103000000000101005e93a736d04fbb25737aa40bee40171ef79f65fae833749e3c089fe7cc2161f101333333333333333333333333333333333333333333333333333333333333333305000000000000002000000000000000000000000000000000000000000000000000000000000000005e93a736d04fbb25737aa40bee40171ef79f65fae833749e3c089fe7cc2161f1e80300000000000080841e000000000000`,
}
/**
 * Without a public key, which only `publicKeyCase` needs.
 */
const stellar = {
  path: "m/44'/148'/0'",
  address: 'GB3JDWCQJCWMJ3IILWIGDTQJJC5567PGVEVXSCVPEQOTDN64VJBDQBYX',
}

/** Of the chains that the simulated device doesn't know. */
export const accountChainsAnswers: DeviceHandlers = {
  // Puts the network it was sent into the address: the case passes 0 and expects `N104`, so it
  // fails unless 0 reaches the device as 104.
  NEMGetAddress: async ({ network }) => ({ type: 'NEMAddress', message: { address: `N${network}` } }),
  StarcoinGetAddress: async () => ({ type: 'StarcoinAddress', message: { address: '0x01' } }),
  StarcoinGetPublicKey: async () => ({ type: 'StarcoinPublicKey', message: { public_key: '02' } }),
  // Returns the transaction as its signature. `0x03` must come back as `03`, which shows that the
  // prefix was taken off before sending.
  StarcoinSignTx: async ({ raw_tx }) => ({ type: 'StarcoinSignedTx', message: { signature: raw_tx } }),
  StarcoinSignMessage: async ({ message }) => ({
    type: 'StarcoinMessageSignature',
    message: { signature: message },
  }),
  // Joins the three fields in a fixed order, so that swapped ones would show: the case expects `01
  // 02 03`.
  StarcoinVerifyMessage: async ({ public_key, message, signature: signed }) => ({
    type: 'Success',
    message: { message: `${public_key} ${message} ${signed}` },
  }),
}

/**
 * `satisfies` checks the method names yet keeps the exact type of each case. Messages are given
 * with `0x` in some cases and without it in others, as both forms must work. The off-chain
 * message's domain is `61` padded with zeros to 32 bytes, and its row is expected as plain `a`. A
 * destination tag of 0 must still be shown for XRP, since zero is a tag and not a missing one.
 */
export const accountChainsCases = {
  algoGetAddress: addressCase(algorand),
  algoSignTransaction: {
    params: algorand,
    answer: { path: algorand.path, signature },
    shown: [algorand.address, '5 ALGO', '0.001 ALGO'],
  },

  aptosGetAddress: addressCase(aptos),
  aptosGetPublicKey: publicKeyCase(aptos),
  aptosSignTransaction: {
    params: aptos,
    answer: { signature, public_key: aptos.publicKey },
    shown: [`0x${friend}`, '5 APT', '0.2 APT'],
  },
  aptosSignMessage: {
    params: { path: aptos.path, payload: { message: 'Hi', nonce: '7', application: '' } },
    answer: {
      path: aptos.path,
      address: aptos.address,
      signature,
      fullMessage: 'APTOS\nmessage: Hi\nnonce: 7',
    },
    shown: ['APTOS\nmessage: Hi\nnonce: 7'],
  },
  aptosSignInMessage: {
    params: { path: aptos.path, payload: 'Sign in' },
    answer: { path: aptos.path, address: aptos.address, signature },
    shown: ['Sign in'],
  },

  cosmosGetAddress: addressCase(cosmos),
  cosmosGetPublicKey: publicKeyCase(cosmos),
  cosmosSignTransaction: {
    params: { path: cosmos.path, rawTx: Buffer.from(JSON.stringify(cosmos.transaction)).toString('hex') },
    answer: { path: cosmos.path, signature },
    shown: ['osmo1friend', '5 OSMO', 'Grüezi', '0.0025 OSMO'],
  },

  nearGetAddress: addressCase(near),
  nearSignTransaction: { params: near, answer: { signature }, shown: ['friend.near', '5 NEAR'] },

  nemGetAddress: {
    params: { bundle: [{ path: "m/44'/43'/0'", network: 0 }] },
    answer: [{ path: "m/44'/43'/0'", address: 'N104' }],
  },

  solGetAddress: addressCase(solana),
  solSignTransaction: {
    params: { bundle: [solana] },
    answer: [{ path: solana.path, signature }],
    shown: ['8qbHbw2BbbTHBW1sbeqakYXVKRQM8Ne7pLK7m6CVfeR', '0.000000005 SOL', '0.000005 SOL'],
  },
  solSignMessage: {
    params: { path: solana.path, messageHex: `0x${text}` },
    answer: { signature, pub: solana.publicKey },
    shown: ['Grüezi'],
  },
  solSignOffchainMessage: {
    params: {
      path: solana.path,
      messageHex: text,
      messageVersion: 0,
      messageFormat: 1,
      applicationDomainHex: '61'.padEnd(64, '0'),
    },
    answer: { signature, pub: solana.publicKey },
    shown: ['a', 'Grüezi'],
  },

  starcoinGetAddress: {
    params: { path: "m/44'/101010'/0'" },
    answer: { path: "m/44'/101010'/0'", address: '0x01' },
  },
  starcoinGetPublicKey: {
    params: { path: "m/44'/101010'/0'" },
    answer: { path: "m/44'/101010'/0'", public_key: '02' },
  },
  starcoinSignTransaction: {
    params: { path: "m/44'/101010'/0'", rawTx: '0x03' },
    answer: { signature: '03' },
  },
  starcoinSignMessage: {
    params: { path: "m/44'/101010'/0'", messageHex: '0x04' },
    answer: { signature: '04' },
  },
  starcoinVerifyMessage: {
    params: { publicKey: '0x01', messageHex: '0x02', signature: '0x03' },
    answer: { message: '01 02 03' },
  },

  stellarGetAddress: addressCase(stellar),

  suiGetAddress: addressCase(sui),
  suiGetPublicKey: publicKeyCase(sui),
  suiSignMessage: {
    params: { path: sui.path, messageHex: text },
    answer: { signature, address: sui.address },
    shown: ['Grüezi'],
  },
  suiSignTransaction: {
    params: sui,
    answer: { signature, public_key: sui.publicKey },
    shown: [`0x${friend}`, '5 SUI', '0.002 SUI'],
  },

  tronGetAddress: addressCase(tron),
  tronSignMessage: {
    params: { path: tron.path, messageHex: text, messageType: 'V2' },
    answer: { signature: hex(65), address: tron.address },
    shown: ['Grüezi'],
  },
  tronSignTransaction: {
    params: tron,
    answer: { signature: hex(65) },
    shown: ['TJRabPrwbZy45sbavfcjinPJC18kjpRTv8', '5 TRX'],
  },

  xrpGetAddress: {
    params: { path: xrp.path },
    answer: { ...xrp, pub: xrp.publicKey },
    shown: [xrp.address],
  },
  xrpSignTransaction: {
    params: {
      path: xrp.path,
      transaction: {
        fee: '12',
        flags: 0,
        sequence: 3,
        maxLedgerVersion: 90,
        payment: { amount: 5_000_000, destination: xrp.address, destinationTag: 0 },
      },
    },
    answer: { serializedTx: expect.stringMatching(/^12000022/), signature: expect.stringMatching(/^30/) },
    shown: [xrp.address, '0', '5 XRP', '0.000012 XRP'],
  },
} satisfies MethodCases
