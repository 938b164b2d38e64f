/*
 * Pairs method calls for a range of chains with the answers they should give and, for many, the
 * texts to be shown. Fixed accounts per chain feed the cases, so that an address, key or raw
 * transaction is written once and reused. Alephium, Dnx, Neo and Scdo work otherwise:
 * moreChainsAnswers replies in the device's place, often with the very fields it was sent, and the
 * cases compare what comes back. Those cases therefore check how a request is translated for the
 * device and how its reply is translated back, not a real signature.
 */
import { expect } from 'vitest'
import type { DeviceHandlers } from '@simulated-device/firmware/DeviceSide'
import { addressCase, hex, publicKeyCase, type MethodCases } from './MethodCase'

/**
 * Shared by the cases that expect this length. Filecoin and Nervos ask for hex(65) instead, so it
 * can't replace theirs.
 */
const signature = hex(64)
/** "Grüezi". */
const text = '4772c3bc657a69'

/**
 * Goes whole into filecoinSignTransaction, address included. The recipient, 5 FIL and 0.002 FIL
 * expected there can come only from rawTx, so a new rawTx needs new texts.
 */
const filecoin = {
  path: "m/44'/461'/0'/0/0",
  address: 'f1qode47ievxlxzk6z2viuovedabmn3tq6t57uqhq',
  rawTx:
    '8a005501fd1d0f4dfcd7e99afcb99a8326b7dc459d32c628550183864e7d04add77cabd9d5514754830058ddce1e0149004563918244f400001a000f42404500773594004200010040',
}
/**
 * The network object is kept apart so that its two fields can be spread into the params of both
 * calls. The address answer repeats publicKey as pub, and both names have to be there.
 */
const polkadot = {
  path: "m/44'/354'/0'/0'/0'",
  address: '14E9StbjYhJiAfsNMEcq5tETq79Q6EqaGyebdziY214hNWDH',
  publicKey: '8ebb52da3030f06e0c0c5f7d0fbacf6a22cedb1229bb4824a230fbe84bf89304',
  network: { network: 'polkadot', prefix: '0' },
  rawTx:
    '050300cccccccccccccccccccccccccccccccccccccccccccccccccccccccccccccccc0700743ba40b1500040000010000000200000091b171bb158e2d3848fa23a9f1c25182fb8e20313b2c1eb49219da7a70ce90c3abababababababababababababababababababababababababababababababab00',
}
/**
 * The script belongs to both inputs and also to the second output, whose 299990000 isn't among the
 * shown texts. Two inputs of 500000000 less outputs of 700000000 and 299990000 leave 10000, the
 * 0.0001 KAS shown as the fee. In the answer, index is the position in inputs, 0 and 1, not the
 * outputIndex, 9 and 8.
 */
const kaspa = {
  path: "m/44'/111111'/0'/0/0",
  address: 'kaspa:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9s3qt0lqeh',
  script: '201bacea84ca721c95d67ecace19bc499a77c03726bc8739af637bcd89abaaf058ac',
}
/**
 * Serves unchanged as the answer of nexaGetAddress, so a field added here becomes part of what is
 * expected. The signing case sends ab twice and cd once: the repeated message still gets a
 * signature of its own, with index 0, 1 and 2, though shown names ab just once.
 */
const nexa = {
  path: "m/44'/29223'/0'/0/0",
  address: 'nexa:nqtsq5g5708sj8l4c30ask04kn8vtv5a5y9rrm5xj734u82q',
  pub: '02640f77f1e9079975da6cbc356f787aaa0ed38b8fff2be5ad28b3626d90e4a9b8',
}
/**
 * The calls take the key as pub, in hex, while the screen is expected to show it as npub, so the
 * two must stay the same key. Encryption and decryption use the account's own key as the other
 * side. The ciphertext to decrypt is fixed and fits this key alone, whereas a fresh encryption is
 * checked just for containing ?iv=.
 */
const nostr = {
  path: "m/44'/1237'/0'/0/0",
  npub: 'npub1az708q3kd9zy6z6f44zav5ygvdwelkzspf6mtusttx47lft2z38sghk0w7',
  pub: 'e8bcf3823669444d0b49ad45d65088635d9fd8500a75b5f20b59abefa56a144f',
}
/**
 * Goes whole into nervosSignTransaction, next to a network and a witness. The recipient and the
 * 100 CKB shown there have to agree with rawTx.
 */
const nervos = {
  path: "m/44'/309'/0'/0/0",
  address: 'ckb1qyqpjmmvrusl0klsm7q52wdcgqzelt96lsjqvr9fh0',
  rawTx:
    '3a0100001c0000002000000024000000280000005800000026010000000000000000000000000000010000000000000000000000abababababababababababababababababababababababababababababababab00000000ce0000000c0000006d0000006100000010000000180000006100000000e40b5402000000490000001000000030000000310000009bd7e06f3ecf4be0f2fcd2188b23f1b9fcc88e5d4b65a8637b17723bbda3cce80114000000b39bbc0b3673c7d36450bc14cfcdad2d559c6c646100000010000000180000006100000000e40b5402000000490000001000000030000000310000009bd7e06f3ecf4be0f2fcd2188b23f1b9fcc88e5d4b65a8637b17723bbda3cce80114000000196f6c1f21f7dbf0df814539b840059facbafc24140000000c000000100000000000000000000000',
}
/**
 * Goes whole into tonSignTransaction. The comment shown there comes from rawTx, which contains the
 * same digits as text, 4772c3bc657a69. In tonSignProof the domain and the comment are sent as hex
 * but expected on the screen as plain words.
 */
const ton = {
  path: "m/44'/607'/0'",
  address: 'UQAzWZa6nM5mJev91wGc7VCSfBoIsYRqKJpV78N8Add9-RKY',
  publicKey: '7952e94118f34607c75e23258dd9220d66ccac5a3ee074125c25068e8107bfbf',
  rawTx:
    'b5ee9c7241010201005300011c29a9a3176b49d20000000001000301008042000c33f56e42db4395c10a4815ee652eeaf9652e0139de100a211b7a5bb55bdf04a809502f900000000000000000000000000000000000004772c3bc657a6941c63a34',
}
/**
 * Goes whole into benfenSignTransaction, with a coinType added. The digits of address between BFC
 * and its last four recur in rawTx, as does the recipient's run of c's, so a change of account or
 * recipient has to reach both places. The signing answer names the key public_key, not publicKey.
 */
const benfen = {
  path: "m/44'/728'/0'/0'/0'",
  address: 'BFC5cdfcd654595bafe81ba7274fa4acdb33fd8f84f32433c9983114141baa7619b9ba2',
  publicKey: '4ea4d161c5162a3b02af18f38705cfa54381047e2c7cf3bb1850ac4169d24e8d',
  rawTx:
    '000000000002000800f2052a010000000020cccccccccccccccccccccccccccccccccccccccccccccccccccccccccccccccc02020001010000010103000000000101005cdfcd654595bafe81ba7274fa4acdb33fd8f84f32433c9983114141baa7619b01333333333333333333333333333333333333333333333333333333333333333305000000000000002000000000000000000000000000000000000000000000000000000000000000005cdfcd654595bafe81ba7274fa4acdb33fd8f84f32433c9983114141baa7619be80300000000000080841e000000000000',
}
/** The accounts of the devices that follow a script. */
const scripted = { path: "m/44'/888'/0'/0/0", address: 'own', publicKey: '02ab' }

/** Of the chains that the simulated device has no keys for. */
export const moreChainsAnswers: DeviceHandlers = {
  // Adds a step 3 to the path it was asked for, so the case can tell that derivedPath is read from
  // the reply and not copied from the params. The key is sent only on request: spreading false or
  // undefined adds no field.
  AlephiumGetAddress: async ({ address_n, include_public_key }) => ({
    type: 'AlephiumAddress',
    message: {
      address: scripted.address,
      ...(include_public_key && { public_key: scripted.publicKey }),
      derived_path: [...(address_n ?? []), 3],
    },
  }),
  // Echoes the transaction. The case passes 0x05 and expects 05, which shows that the prefix is
  // gone before the device sees it.
  AlephiumSignTx: async ({ raw_tx }) => ({ type: 'AlephiumSignedTx', message: { signature: raw_tx } }),
  // Joins the type and the message so that one string proves both arrived. The case expects the
  // type as the hex of alephium, followed by the message without its 0x. The empty defaults keep
  // the word undefined out of the result.
  AlephiumSignMessage: async ({ message = '', message_type = '' }) => ({
    type: 'AlephiumMessageSignature',
    message: { signature: `${message_type}${message}` },
  }),
  // The same address for whatever path is asked.
  DnxGetAddress: async () => ({ type: 'DnxAddress', message: { address: scripted.address } }),
  // Returns the whole request as JSON in raw_tx, so the case can compare each field name and value
  // that reached the device, such as paymentIdHex as payment_id.
  DnxSignTx: async (payment) => ({
    type: 'DnxSignedTx',
    message: { txid: '7', raw_tx: JSON.stringify(payment) },
  }),
  // Sends no public key, and the case expects pub to be an empty string then.
  NeoGetAddress: async () => ({ type: 'NeoAddress', message: { address: scripted.address } }),
  // Puts the network magic into the key, so that a magicNumber of 7 comes back as 07 and is seen
  // to have arrived.
  NeoSignTx: async ({ raw_tx, network_magic }) => ({
    type: 'NeoSignedTx',
    message: { signature: raw_tx, public_key: `0${network_magic}` },
  }),
  ScdoGetAddress: async () => ({ type: 'ScdoAddress', message: { address: scripted.address } }),
  // Carries the request back in hash, where the case finds AccountNonce renamed to account_nonce,
  // for example. The signature is a constant.
  ScdoSignTx: async (payment) => ({
    type: 'ScdoSignedTx',
    message: { hash: JSON.stringify(payment), signature: '07' },
  }),
  // Echoes the message, so the signature expected is the hex that was passed in.
  ScdoSignMessage: async ({ message }) => ({ type: 'ScdoSignedMessage', message: { signature: message } }),
}

/**
 * The JSON in dnxSignTransaction and scdoSignTransaction is compared as text, so its fields must
 * stand in the order in which the request is built. Their address_n is the path in numbers: 44'
 * gives 44 + 2^31 = 2147483692. The Alephium, Dnx, Neo and Scdo cases have no shown, as their
 * handlers reply without a screen. The params of lnurlAuth name no path, so its answer pins just
 * the first step, 138', and the signature's leading 30.
 */
export const moreChainsCases = {
  alephiumGetAddress: {
    params: { path: scripted.path, includePublicKey: true },
    answer: { ...scripted, pub: scripted.publicKey, derivedPath: `${scripted.path}/3` },
  },
  alephiumSignMessage: {
    params: { path: scripted.path, messageHex: `0x${text}` },
    answer: { signature: `${Buffer.from('alephium').toString('hex')}${text}` },
  },
  alephiumSignTransaction: {
    params: { path: scripted.path, rawTx: '0x05' },
    answer: { signature: '05' },
  },

  benfenGetAddress: addressCase(benfen),
  benfenGetPublicKey: publicKeyCase(benfen),
  benfenSignMessage: {
    params: { path: benfen.path, messageHex: text },
    answer: { signature, address: benfen.address },
    shown: ['Grüezi'],
  },
  benfenSignTransaction: {
    params: { ...benfen, coinType: '0x2::bfc::BFC' },
    answer: { signature, public_key: benfen.publicKey },
    shown: ['BFCcccccccccccccccccccccccccccccccccccccccccccccccccccccccccccccccc52b6', '5 BFC', '0.002 BFC'],
  },

  dnxGetAddress: {
    params: { path: scripted.path },
    answer: { path: scripted.path, address: scripted.address },
  },
  dnxSignTransaction: {
    params: {
      path: "m/44'/29538'/0'",
      toAddress: 'friend',
      amount: '5',
      fee: '1',
      paymentIdHex: 'ab',
      inputs: [{ globalIndex: 1, prevIndex: 0, prevOutPubkey: '02', txPubkey: '03', amount: '6' }],
    },
    answer: {
      txid: '7',
      rawTx: JSON.stringify({
        address_n: [44, 29538, 0].map((index) => index + 2 ** 31),
        to_address: 'friend',
        amount: '5',
        fee: '1',
        payment_id: 'ab',
        inputs: [{ global_index: 1, prev_index: 0, prev_out_pubkey: '02', tx_pubkey: '03', amount: '6' }],
      }),
    },
  },

  filecoinGetAddress: addressCase(filecoin),
  filecoinSignTransaction: {
    params: filecoin,
    answer: { path: filecoin.path, signature: hex(65) },
    shown: ['f17uoq6tp427uzv7fztkbsnn64iwotfrristwpryy', '5 FIL', '0.002 FIL'],
  },

  kaspaGetAddress: {
    params: { path: kaspa.path, prefix: 'kaspa', scheme: 'schnorr', useTweak: false },
    answer: { path: kaspa.path, address: kaspa.address },
    shown: [kaspa.address],
  },
  kaspaSignTransaction: {
    params: {
      prefix: 'kaspa',
      scheme: 'schnorr',
      useTweak: false,
      version: 0,
      sigHashType: 1,
      lockTime: 0,
      inputs: [9, 8].map((outputIndex) => ({
        path: kaspa.path,
        prevTxId: 'ab'.repeat(32),
        outputIndex,
        sequenceNumber: 0,
        output: { script: kaspa.script, satoshis: '500000000' },
      })),
      outputs: [
        { script: `20${'ab'.repeat(32)}ac`, satoshis: '700000000' },
        { script: kaspa.script, satoshis: '299990000' },
      ],
    },
    answer: [0, 1].map((index) => ({ index, signature })),
    shown: ['kaspa:qz46h2at4w46h2at4w46h2at4w46h2at4w46h2at4w46h2at4w46kw2zgyepf', '7 KAS', '0.0001 KAS'],
  },

  lnurlAuth: {
    params: { domain: 'site.com', k1: 'AB'.repeat(32) },
    answer: {
      publickey: hex(33),
      pub: hex(33),
      path: expect.stringMatching(/^m\/138'\//),
      signature: expect.stringMatching(/^30/),
    },
    shown: ['site.com'],
  },

  neoGetAddress: {
    params: { path: scripted.path },
    answer: { path: scripted.path, address: scripted.address, pub: '' },
  },
  neoSignTransaction: {
    params: { path: scripted.path, rawTx: '0x05', magicNumber: 7 },
    answer: { signature: '05', publicKey: '07' },
  },

  nervosGetAddress: {
    params: { path: nervos.path, network: 'ckb' },
    answer: { path: nervos.path, address: nervos.address },
    shown: [nervos.address],
  },
  nervosSignTransaction: {
    params: { ...nervos, network: 'ckb', witnessHex: '0x00' },
    answer: { path: nervos.path, signature: hex(65) },
    shown: ['ckb1qyqt8xaupvm8837nv3gtc9x0ekkj64vud3jqfwyw5v', '100 CKB', 'Unknown to this device'],
  },

  nexaGetAddress: { params: { path: nexa.path }, answer: nexa, shown: [nexa.address] },
  nexaSignTransaction: {
    params: { inputs: ['ab', 'ab', 'cd'].map((message) => ({ path: nexa.path, message, prefix: 'nexa' })) },
    answer: [0, 1, 2].map((index) => ({ index, signature })),
    shown: ['ab', 'cd'],
  },

  nostrGetPublicKey: {
    params: { path: nostr.path },
    answer: { ...nostr, publickey: nostr.pub },
    shown: [nostr.npub],
  },
  nostrSignEvent: {
    params: { path: nostr.path, event: { kind: 1, created_at: 1, tags: [['t', 5]], content: 'Grüezi' } },
    answer: {
      path: nostr.path,
      rawTx: expect.any(String),
      event: expect.objectContaining({ pubkey: nostr.pub, content: 'Grüezi', sig: signature }),
    },
    shown: ['1', 'Grüezi', 't, 5'],
  },
  nostrEncryptMessage: {
    params: { path: nostr.path, pubkey: nostr.pub, plaintext: 'Grüezi' },
    answer: {
      path: nostr.path,
      pubkey: nostr.pub,
      plaintext: 'Grüezi',
      encryptedMessage: expect.stringContaining('?iv='),
    },
    shown: [nostr.npub, 'Grüezi'],
  },
  nostrDecryptMessage: {
    params: {
      path: nostr.path,
      pubkey: nostr.pub,
      ciphertext: 'GhVS2od8NzsmhiTCTi9uBg==?iv=jafnN3oATDBQf6+6pT7jWw==',
    },
    answer: {
      path: nostr.path,
      pubkey: nostr.pub,
      ciphertext: 'GhVS2od8NzsmhiTCTi9uBg==?iv=jafnN3oATDBQf6+6pT7jWw==',
      decryptedMessage: 'Grüezi',
    },
    shown: [nostr.npub, 'Grüezi'],
  },
  nostrSignSchnorr: {
    params: { path: nostr.path, hash: 'ab'.repeat(32) },
    answer: { path: nostr.path, rawHash: 'ab'.repeat(32), signature },
    shown: ['ab'.repeat(32)],
  },

  polkadotGetAddress: {
    params: { path: polkadot.path, ...polkadot.network },
    answer: {
      path: polkadot.path,
      address: polkadot.address,
      pub: polkadot.publicKey,
      publicKey: polkadot.publicKey,
    },
    shown: [polkadot.address],
  },
  polkadotSignTransaction: {
    params: { path: polkadot.path, rawTx: polkadot.rawTx, ...polkadot.network },
    answer: { path: polkadot.path, signature },
    shown: ['15dXcCEXJqJP8FKmj2WDhip97niSF9WDYxF76M7eAtGzReHA', '5 DOT'],
  },

  scdoGetAddress: {
    params: { path: scripted.path },
    answer: { path: scripted.path, address: scripted.address },
  },
  scdoSignMessage: { params: { path: scripted.path, messageHex: text }, answer: { signature: text } },
  scdoSignTransaction: {
    params: {
      path: "m/44'/541'/0'",
      transaction: {
        Type: 0,
        From: 'own',
        To: 'friend',
        Amount: 5,
        AccountNonce: 1,
        GasPrice: 2,
        GasLimit: 3,
        Timestamp: 0,
        Payload: '',
      },
    },
    answer: {
      signature: '07',
      hash: JSON.stringify({
        address_n: [44, 541, 0].map((index) => index + 2 ** 31),
        type: 0,
        from: 'own',
        to: 'friend',
        amount: 5,
        account_nonce: 1,
        gas_price: 2,
        gas_limit: 3,
        timestamp: 0,
        payload: '',
      }),
    },
  },

  tonGetAddress: {
    params: { path: ton.path },
    answer: { path: ton.path, address: ton.address, publicKey: ton.publicKey, pub: ton.publicKey },
    shown: [ton.address],
  },
  tonSignProof: {
    params: {
      path: ton.path,
      appdomain: Buffer.from('site.com').toString('hex'),
      comment: text,
      expireAt: 1_700_000_000,
    },
    answer: { signature },
    shown: ['site.com', ton.address, 'Grüezi'],
  },
  tonSignTransaction: {
    params: ton,
    answer: { signature },
    shown: ['UQAYZ-rchbaHK4IUkCvcyl3V8spcAnO8IBRCNvS3are-CbyQ', '5 TON', 'Grüezi'],
  },
} satisfies MethodCases
