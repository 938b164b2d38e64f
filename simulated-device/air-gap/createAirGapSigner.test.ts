/*
 * Runs the simulated signer against the wallet's background services, with each message cut into
 * small codes and put together again on the way. The app asks through the event bus; a listener
 * carries the question to the signer and its answer back to the waiting promise. Tests differ in
 * the answer function they give to the connection: an owner who agrees, one who answers with
 * something else, or another device. Signatures are checked with each chain's own libraries or the
 * app's verifiers, and what the owner saw is compared with what was signed.
 */
import { mnemonicToSeedSync } from '@scure/bip39'
import { p2wpkh, Transaction as BitcoinTransaction } from '@scure/btc-signer'
import { getTransferSolInstruction } from '@solana-program/system'
import { address as toSolanaAddress, createNoopSigner } from '@solana/kit'
import { getAddress, Transaction, verifyMessage, verifyTypedData, Wallet } from 'ethers'
import { Trx, TronWeb } from 'tronweb'
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { wellKnownPhrase } from '@background/testing/createWalletTestSet'
import { verifyBtcMessage } from '@chains/btc/messages/verifyBtcMessage'
import { getBtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import { buildTx } from '@chains/sol/transactions/buildTx'
import { buildContract } from '@chains/tron/core/rawData'
import { writeEncodedTx } from '@chains/tron/transactions/encodedTx'
import { readEncodedTx } from '@chains/sol/transactions/encodedTx'
import { EAirGapDataTypeSol } from '@shared/airGap/EAirGapDataTypeSol'
import { ethSignature, ethSignRequest, signRequest } from '@shared/airGap/airGapRecords'
import { EMessageTypesBtc, EMessageTypesEth, EMessageTypesTron } from '@shared/enums/messageTypes'
import {
  KelvraErrorAirGapDeviceMismatch,
  KelvraErrorAirGapInvalidQrCode,
  KelvraErrorAirGapWalletMismatch,
  SignedOtherwiseError,
} from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { createUrDecoder } from '@shared/ur/createUrDecoder'
import { createUrEncoder } from '@shared/ur/createUrEncoder'
import { urToJson, type Ur } from '@shared/ur/Ur'
import { createAirGapSigner, type AirGapRequest } from './createAirGapSigner'

const { hexToBytes } = bytesHelpers
const { btc, eth, sol, trx } = getNetworkIdsMap()
const device = {
  deviceId: 'device',
  // In the wallet, it reads from left to right and on one line.
  name: 'My\n\u202esigner',
  deviceType: 'ulvo',
  isHiddenWallet: false,
}
/**
 * The same phrase with another passphrase gives another seed, and with it other keys and another
 * fingerprint. The second argument overrides fields of the device, such as its id.
 */
const createSigner = (passphrase = '', change = {}) =>
  createAirGapSigner({ seed: mnemonicToSeedSync(wellKnownPhrase, passphrase), ...device, ...change })

/** From one screen to the other's camera, which misses every third code. */
function carry(ur: Ur): Ur {
  const encoder = createUrEncoder({ ur, maxFragmentLength: 30, firstSeqNum: 0 })
  const decoder = createUrDecoder()
  // The limit turns a message that can't be completed into an error instead of an endless loop.
  for (let shown = 0; shown < 1000; shown += 1) {
    const text = encoder.nextPart()
    // Codes 2, 5, 8 and so on are lost: the encoder has moved on, but the decoder is only asked
    // what it has so far. The message must therefore be completed from codes that come later.
    const { ur: received } = shown % 3 === 2 ? decoder.getReception() : decoder.receive(text)
    if (received) return received
  }
  throw new Error('The message never came through')
}

type Listener = (question: { promiseId: number; ur: Ur }) => void
/**
 * Kept outside the tests so that it can be taken off the shared bus even after a test that failed
 * midway. A listener left behind would answer the questions of the next test too.
 */
let listener: Listener | undefined
afterEach(() => {
  if (listener) appEventBus.off(EAppEventBusNames.ExchangeAirGapUR, listener)
  vi.restoreAllMocks()
})

/** An app that knows the device by its codes. */
async function connect(answer: (ur: Ur, signer: ReturnType<typeof createSigner>) => Ur) {
  // One signer serves the whole connection. The answer function gets it along with each request,
  // and may use it or put something else in its place.
  const signer = createSigner()
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, servicePromise, serviceQrWallet } = backgroundApi
  const onQuestion: Listener = async ({ promiseId: id, ur }) => {
    try {
      // The request and the answer both go through the lossy camera, and the promise id leads the
      // answer back to the call that asked.
      await servicePromise.resolveCallback({ id, data: urToJson({ ur: carry(answer(carry(ur), signer)) }) })
    } catch (error) {
      // What the signer throws is passed to the waiting call, so a test sees a refusal as the
      // rejection of the service call instead of waiting for an answer.
      await servicePromise.rejectCallback({ id, error })
    }
  }
  listener = onQuestion
  appEventBus.on(EAppEventBusNames.ExchangeAirGapUR, onQuestion)
  // The first keys are shown unasked, so they don't pass through the listener and leave no trace
  // in what the owner was shown.
  const exported = await serviceQrWallet.readDeviceKeys(urToJson({ ur: carry(signer.showFirstKeys()) }))
  const { wallet } = await serviceAccount.createQrWallet(exported)
  // Adds one account by its index. The wallet is the connected one unless another id is given,
  // which the test of the hidden wallet does.
  const addAccount = async (networkId: string, deriveType = 'default', index = 0, walletId = wallet.id) => {
    const where = { walletId, networkId, deriveType, indexes: [index] }
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn(where)
    return { accountId: accounts[0]?.id ?? '', networkId, address: accounts[0]?.address ?? '' }
  }
  return { backgroundApi, wallet, addAccount }
}

/** An owner who agrees to everything, and remembers what was shown. */
function agree() {
  const shown: AirGapRequest['question'][] = []
  const answer = (ur: Ur, signer: ReturnType<typeof createSigner>) => {
    const request = signer.read(ur)
    // Noted before the answer is made, so a question counts as shown even if signing fails
    // afterwards.
    shown.push(request.question)
    return request.answer()
  }
  return { shown, answer }
}

it('has the accounts of its phrase, also those whose keys it shows later', async () => {
  const { shown, answer } = agree()
  const { backgroundApi, addAccount, wallet } = await connect(answer)
  // The wallet's xfp is longer than the device's: the root's fingerprint, two dashes, then an
  // extended public key. The name has lost its line break and its direction mark.
  expect(wallet).toMatchObject({ name: 'My signer', xfp: expect.stringMatching(/^73c5da0a--xpub/) })
  const list = async (index: number) => [
    (await addAccount(eth, 'default', index)).address,
    (await addAccount(btc, 'BIP84', index)).address,
    (await addAccount(btc, 'BIP86', index)).address,
    (await addAccount(sol, 'default', index)).address,
    (await addAccount(trx, 'default', index)).address,
  ]
  expect(await list(0)).toEqual([
    '0x9858effd232b4033e47d90003d41ec34ecaeda94',
    'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu',
    'bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr',
    'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk',
    'TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH',
  ])
  // The five accounts at index 0 follow from the keys handed over on connecting, so the device
  // wasn't asked for anything.
  expect(shown).toEqual([])
  // At index 1, the two Bitcoin types and Solana need a new hardened key, which can't be derived
  // from a public one, so each asks once. The second addresses of Ethereum and Tron follow from
  // keys that the wallet already has.
  const [, segwit, taproot, solana] = await list(1)
  expect(shown.map(({ rows }) => rows.map(({ value }) => value))).toEqual([
    ["m/84'/0'/1'"],
    ["m/86'/0'/1'"],
    ["m/44'/501'/1'/0'"],
  ])
  const isShown = async (networkId: string, deriveType: string, customReceiveAddressPath?: string) => {
    const place = { walletId: wallet.id, networkId, deriveType, customReceiveAddressPath }
    return backgroundApi.serviceAccount.verifyHWAccountAddresses({ ...place, indexes: [1] })
  }
  expect(await isShown(btc, 'BIP84')).toEqual([segwit])
  // The custom path wins over index 1: m/84'/0'/0'/1/0 is the first change address of account 0,
  // so another address than the account's own comes back.
  expect(await isShown(btc, 'BIP84', "m/84'/0'/0'/1/0")).toEqual([
    'bc1q8c6fshw2dlwun7ekn9qwf37cu2rn755upcp6el',
  ])
  expect(await isShown(sol, 'default')).toEqual([solana])
  // The owner must see the very address that the app is told, here that of the last check.
  expect(shown.at(-1)?.rows).toEqual([{ label: 'Address', value: solana }])
  expect([segwit, taproot, solana]).toEqual([
    'bc1qku0qh0mc00y8tk0n65x2tqw4trlspak0fnjmfz',
    'bc1pkq6ayylfpe5hn05550ry25pkakuf72x9qkjc2sl06dfcet8sg25q9y3j3y',
    'Hh8QwFUA6MtVu1qAoq12ucvFHNwCcVTV7hpWjeY1Hztb',
  ])
})

it('shows the keys of many accounts at once, before they are previewed', async () => {
  const { shown, answer } = agree()
  const { backgroundApi, wallet } = await connect(answer)
  const place = { walletId: wallet.id, networkId: btc, deriveType: 'BIP84', indexes: [0, 1, 2] }
  const { accountsForCreate } = await backgroundApi.serviceBatchCreateAccount.previewBatchBuildAccounts(place)
  expect(accountsForCreate.map(({ path }) => path)).toEqual(["m/84'/0'/0'", "m/84'/0'/1'", "m/84'/0'/2'"])
  // Account 0 is known from connecting, so accounts 1 and 2 are left. They come as two rows of one
  // question, not as two questions.
  expect(shown.map(({ rows }) => rows.map(({ value }) => value))).toEqual([["m/84'/0'/1'", "m/84'/0'/2'"]])
})

it('has a hidden wallet of its own for each passphrase', async () => {
  const { backgroundApi, addAccount } = await connect(agree().answer)
  // The flag has to be set beside the passphrase, because the shared device says false and nothing
  // here derives one from the other.
  const keys = createSigner('hidden', { isHiddenWallet: true }).showFirstKeys()
  const exported = await backgroundApi.serviceQrWallet.readDeviceKeys(urToJson({ ur: keys }))
  const { wallet } = await backgroundApi.serviceAccount.createQrWallet(exported)
  // A hidden wallet gets a numbered name of its own instead of the device's.
  expect(wallet.name).toBe('Hidden 1')
  const { address } = await addAccount(eth, 'default', 0, wallet.id)
  // Without the passphrase, the same phrase and index give 0x9858…da94, so this shows that the
  // passphrase reached the keys.
  expect(address).toMatch(/^0x74af.*7a72$/)
})

// The first differs in its passphrase and so in its fingerprint. The second has the very same keys
// and differs in the device id alone, so both have to be compared.
it.each([
  ['another wallet of the device', () => createSigner('hidden'), KelvraErrorAirGapWalletMismatch],
  ['another device', () => createSigner('', { deviceId: 'other' }), KelvraErrorAirGapDeviceMismatch],
])('takes no further keys of %s', async (_name, createOther, error) => {
  // The key of BIP84 account 1 isn't among the first keys, so adding it asks the device. The
  // answer is well formed but comes from the other signer.
  const { addAccount } = await connect(() => createOther().showFirstKeys())
  await expect(addAccount(btc, 'BIP84', 1)).rejects.toThrow(error)
})

/**
 * Sixty lines make the text long, so that a request of many codes is tried as well.
 */
const typedData = {
  types: {
    EIP712Domain: [{ name: 'name', type: 'string' }],
    Order: [{ name: 'lines', type: 'string[]' }],
  },
  primaryType: 'Order',
  domain: { name: 'Shop' },
  message: { lines: Array.from({ length: 60 }, (_, at) => `Line ${at} of a long order`) },
}

it('signs payments and texts of each chain, as it showed them', async () => {
  const { shown, answer } = agree()
  const { backgroundApi, addAccount } = await connect(answer)
  const { serviceSend } = backgroundApi
  // Takes the address off the account, since what is left is spread into the service call.
  const signText = async (
    { address: _address, ...account }: Awaited<ReturnType<typeof addAccount>>,
    type: string,
    message: string,
  ) => serviceSend.signMessage({ ...account, unsignedMessage: { type, message } })

  const evm = await addAccount(eth)
  const to = '0x2222222222222222222222222222222222222222'
  const fees = { maxFeePerGas: '0x3b9aca00', maxPriorityFeePerGas: '0x1' }
  // Once with the fees of EIP-1559 and once with a plain gas price. The highest fee is the same:
  // 0x5208 is 21000 gas, at 0x3b9aca00 or 1 gwei each, which makes 0.000021 ETH.
  for (const fee of [fees, { gasPrice: '0x3b9aca00' }]) {
    const encodedTx = {
      from: evm.address,
      to,
      value: '0xde0b6b3a7640000',
      data: '0x',
      nonce: 0,
      gasLimit: '0x5208',
      ...fee,
    }
    const { rawTx } = await serviceSend.signTransaction({ ...evm, unsignedTx: { encodedTx } })
    // ethers recovers the sender from the signature, so a matching address proves which key
    // signed. Case is ignored because ethers writes the address with its checksum capitals.
    expect(Transaction.from(rawTx)).toMatchObject({
      from: expect.stringMatching(new RegExp(evm.address, 'i')),
      to,
      value: 10n ** 18n,
    })
    expect(shown.at(-1)?.rows).toEqual([
      { label: 'From', value: getAddress(evm.address) },
      { label: 'To', value: to },
      { label: 'Amount', value: '1.0 ETH' },
      { label: 'Highest fee', value: '0.000021 ETH' },
    ])
  }
  const text = JSON.stringify(typedData)
  expect(text.length).toBeGreaterThan(1600)
  // ethers builds the domain type itself. Left among the types, it would be a second one that no
  // other refers to, and ethers would refuse to choose the primary type.
  const { EIP712Domain: _domain, ...types } = typedData.types
  const signed = await signText(evm, EMessageTypesEth.TYPED_DATA_V4, text)
  expect(verifyTypedData(typedData.domain, types, typedData.message, signed).toLowerCase()).toBe(evm.address)
  // The ü takes two bytes in UTF-8, so a slip in the encoding would change the hash and the
  // recovered address with it.
  const greeting = await signText(evm, EMessageTypesEth.PERSONAL_SIGN, 'Grüezi')
  expect(verifyMessage('Grüezi', greeting).toLowerCase()).toBe(evm.address)
  expect(shown.at(-1)?.rows).toContainEqual({ label: 'Message', value: 'Grüezi' })

  const tron = await addAccount(trx)
  // The amount is in sun, a millionth of a TRX, so 1,500,000 has to be shown as 1.5 TRX.
  const contract = buildContract('TransferContract', {
    amount: 1_500_000,
    owner_address: tron.address,
    to_address: 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t',
  })
  const encodedTx = writeEncodedTx({
    ref_block_bytes: '5e4b',
    ref_block_hash: '47c9dc89341b300d',
    expiration: 1,
    contract: [contract],
  })
  const tronTx = JSON.parse((await serviceSend.signTransaction({ ...tron, unsignedTx: { encodedTx } })).rawTx)
  // The address is recovered from the signature in hex, so it is turned into Base58 before it is
  // compared.
  expect(TronWeb.address.fromHex(String(Trx.ecRecover(tronTx)))).toBe(tron.address)
  expect(shown.at(-1)?.rows).toContainEqual({ label: 'Amount', value: '1.5 TRX' })
  expect(
    Trx.verifyMessageV2('Grüezi', await signText(tron, EMessageTypesTron.SIGN_MESSAGE_V2, 'Grüezi')),
  ).toBe(tron.address)

  const solana = await addAccount(sol)
  // Stands in for the payer while the payment is built: it names who has to sign but adds no
  // signature.
  const payer = createNoopSigner(toSolanaAddress(solana.address))
  const friend = 'Hh8QwFUA6MtVu1qAoq12ucvFHNwCcVTV7hpWjeY1Hztb'
  // Five lamports, each a billionth of a SOL, must keep all nine decimals on the screen.
  const transfer = getTransferSolInstruction({
    source: payer,
    destination: toSolanaAddress(friend),
    amount: 5n,
  })
  // The friend's address also serves as the blockhash, since both are 32 bytes in Base58.
  const solanaTx = buildTx({
    payer: solana.address,
    instructions: [transfer],
    computeUnitLimit: 450,
    lifetime: { recentBlockhash: friend, lastValidBlockHeight: 1 },
  })
  await expect(
    serviceSend.signTransaction({ ...solana, unsignedTx: { encodedTx: solanaTx } }),
  ).resolves.toBeDefined()
  // The first row, which names the sender, is left out. The fee of 5000 lamports is Solana's base
  // fee for one signature.
  expect(shown.at(-1)?.rows.slice(1)).toEqual([
    { label: 'To', value: friend },
    { label: 'Amount', value: '0.000000005 SOL' },
    { label: 'Highest fee', value: '0.000005 SOL' },
  ])

  const bitcoin = await addAccount(btc, 'BIP84')
  const network = getBtcForkNetwork('btc')
  // Both ways to sign a text are tried with the same account, and the verifier must accept each
  // for the same address.
  for (const type of [EMessageTypesBtc.ECDSA, EMessageTypesBtc.BIP322]) {
    const signature = await signText(bitcoin, type, 'Grüezi')
    expect(verifyBtcMessage({ network, message: 'Grüezi', address: bitcoin.address, signature })).toBe(true)
  }
  const path = "m/84'/0'/0'/0/0"
  const { address: friendly } = await addAccount(btc, 'BIP86')
  const coin = { txid: 'ab'.repeat(32), vout: 0, value: '60000', address: bitcoin.address, path }
  // The amounts add up: 60000 in, less 20000, 39000 and 500 out, leaves the fee of 500. The second
  // output goes back to the address of its path, while the third names that path but pays another
  // address.
  const payment = {
    inputs: [coin],
    outputs: [
      { address: friendly, value: '20000' },
      { address: bitcoin.address, value: '39000', payload: { isChange: true, bip44Path: path } },
      // Said to be change, which it isn't.
      { address: friendly, value: '500', payload: { isChange: true, bip44Path: path } },
    ],
    inputsForCoinSelect: [],
    outputsForCoinSelect: [],
    fee: '500',
  }
  const { rawTx } = await serviceSend.signTransaction({ ...bitcoin, unsignedTx: { encodedTx: payment } })
  // The witness of a P2WPKH input holds the signature first and the public key second.
  const [signedInput, publicKey] =
    BitcoinTransaction.fromRaw(hexToBytes(rawTx)).getInput(0).finalScriptWitness ?? []
  expect(p2wpkh(checkIsDefined(publicKey)).address).toBe(bitcoin.address)
  // Rules out an empty witness and a 64-byte Schnorr signature; an ECDSA signature in DER with its
  // hash type is usually about 71 bytes.
  expect(signedInput?.length).toBeGreaterThan(69)
  // The 39000 that return aren't shown, as that output really is change. The 500 are shown like
  // any payment, because the claim on the output doesn't hold.
  expect(shown.at(-1)?.rows).toEqual([
    { label: 'To', value: friendly },
    { label: 'Amount', value: '0.0002 BTC' },
    { label: 'To', value: friendly },
    { label: 'Amount', value: '0.000005 BTC' },
    { label: 'Fee', value: '0.000005 BTC' },
  ])
})

it('takes no answer to another request, or by another key', async () => {
  // Replaced between the steps below. The listener looks it up at each request, so one connection
  // can give right and wrong answers in turn.
  let change: (ur: Ur, answer: Ur) => Ur = (_ur, answer) => answer
  const { answer } = agree()
  const { backgroundApi, addAccount } = await connect((ur, signer) => change(ur, answer(ur, signer)))
  const { accountId, networkId } = await addAccount(eth)
  const unsignedMessage = { type: EMessageTypesEth.PERSONAL_SIGN, message: 'Grüezi' }
  const sign = () => backgroundApi.serviceSend.signMessage({ accountId, networkId, unsignedMessage })

  let earlier: Ur | undefined
  // Lets the right answer through and keeps it for the next step. This signing has to succeed, or
  // there would be nothing to replay.
  change = (_ur, signed) => (earlier = signed)
  await sign()
  // The text and the account are the same as before, but the kept answer carries the id of the
  // earlier request.
  change = () => checkIsDefined(earlier)
  await expect(sign()).rejects.toThrow(KelvraErrorAirGapInvalidQrCode)
  // The request itself comes back, a code of another type than the signature that is awaited.
  change = (ur) => ur
  await expect(sign()).rejects.toThrow(KelvraErrorAirGapInvalidQrCode)
  // The request id and the text are right here, so the refusal must come from the address that the
  // signature leads to. The slice takes off 0x.
  change = (ur) => {
    const { requestId } = ethSignRequest.read(ur)
    const signature = Wallet.createRandom().signMessageSync('Grüezi').slice(2)
    return ethSignature.write({ requestId, signature })
  }
  await expect(sign()).rejects.toThrow('Signer address not match')
})

it('refuses what is no signature like any other wrong one', async () => {
  const { backgroundApi, addAccount } = await connect((ur) => {
    // Bitcoin's request comes back unsigned.
    if (ur.type !== ethSignRequest.type) return ur
    // The request id is right, so the single byte gets as far as the check of the signature
    // itself.
    return ethSignature.write({ requestId: ethSignRequest.read(ur).requestId, signature: '00' })
  })
  const { serviceSend } = backgroundApi
  const { address: from, ...evm } = await addAccount(eth)
  const unsignedMessage = { type: EMessageTypesEth.PERSONAL_SIGN, message: 'Grüezi' }
  await expect(serviceSend.signMessage({ ...evm, unsignedMessage })).rejects.toThrow(SignedOtherwiseError)
  const { address, ...bitcoin } = await addAccount(btc, 'BIP84')
  const path = "m/84'/0'/0'/0/0"
  // The fee is what the payment below leaves over: 1500 in, 1000 out.
  const coins = { inputsForCoinSelect: [], outputsForCoinSelect: [], fee: '500' }
  // The Ethereum payment gets the one-byte signature, and the Bitcoin payment gets its own request
  // back. Both must end in the same error as the text above.
  for (const [account, encodedTx] of [
    [evm, { from, to: from, value: '0x1', data: '0x', nonce: 0, gasLimit: '0x5208', gasPrice: '0x1' }],
    [
      bitcoin,
      {
        ...coins,
        inputs: [{ txid: 'ab'.repeat(32), vout: 0, value: '1500', address, path }],
        outputs: [{ address, value: '1000' }],
      },
    ],
  ] as const) {
    const signing = serviceSend.signTransaction({ ...account, unsignedTx: { encodedTx } })
    await expect(signing).rejects.toThrow(SignedOtherwiseError)
  }
})

it('signs nothing for another wallet or account, and no payment that is called a text', () => {
  const signer = createSigner()
  const request = {
    requestId: crypto.randomUUID(),
    signData: '00',
    dataType: 3,
    chainId: 1,
    path: "m/44'/60'/0'/0/0",
    xfp: '73c5da0a',
    address: '0x9858effd232b4033e47d90003d41ec34ecaeda94',
    origin: 'Site',
  }
  // Shows first that the request is accepted as it stands, so that each refusal below is due to
  // the one thing changed.
  expect(signer.read(ethSignRequest.write(request)).question.kind).toBe('message')
  const foreign = { ...request, xfp: '00000001' }
  expect(() => signer.read(ethSignRequest.write(foreign))).toThrow('another wallet')
  // The path now leads to the second address while the request still names the first.
  const elsewhere = { ...request, path: "m/44'/60'/0'/0/1" }
  expect(() => signer.read(ethSignRequest.write(elsewhere))).toThrow('isn’t where')

  const payer = 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk'
  const lifetime = { recentBlockhash: payer, lastValidBlockHeight: 1 }
  const source = createNoopSigner(toSolanaAddress(payer))
  const instructions = [getTransferSolInstruction({ source, destination: source.address, amount: 5n })]
  const encodedTx = buildTx({ payer, instructions, computeUnitLimit: 450, lifetime })
  // Fingerprint, path and address all fit the Solana account; the one lie is the data type, which
  // calls a payment's bytes a message.
  const disguised = {
    ...request,
    chain: 'sol',
    signData: bytesHelpers.bytesToHex(Uint8Array.from(readEncodedTx(encodedTx).messageBytes)),
    dataType: EAirGapDataTypeSol.Message,
    path: "m/44'/501'/0'/0'",
    address: payer,
  }
  expect(() => signer.read(signRequest.write(disguised))).toThrow('not a message')
})
