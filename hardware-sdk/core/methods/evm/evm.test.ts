/*
 * Runs the EVM methods against a simulated device and checks the results with ethers, which
 * recovers the signer on its own. Other tests look at the messages that were sent, to pin down
 * which message each firmware gets, how data is split and when a call fails before the device is
 * asked. The helpers for encoding, field types and chain numbers are tested directly, with tables
 * of inputs and expected outputs.
 */
import { Signature, Transaction, verifyAuthorization, verifyTypedData, Wallet } from 'ethers'
import { describe, expect, it } from 'vitest'
import { createMethodRunner, exampleFeatures } from '@simulated-device/testing/createMethodRunner'
import { parseChainId } from '../helpers/hex'
import { EvmGetAddress } from './EvmGetAddress'
import { EvmSignTransaction } from './EvmSignTransaction'
import { EvmSignTypedData } from './EvmSignTypedData'
import { EvmSignMessage, EvmSignMessageEIP712, EvmVerifyMessage } from './messages'
import { encodeData, getFieldType } from './typedData'

const path = "m/44'/60'/0'/0/0"
const address = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94'
const friend = '0x2222222222222222222222222222222222222222'
/**
 * A transaction with a gas price, from which the others are made.
 */
const legacy = { to: friend, value: '0x0', gasLimit: '0x5208', nonce: '0x0', chainId: 1, gasPrice: '0x9' }
/**
 * Takes the gas price out, so common has no fee at all, and the test for missing fees relies on
 * that.
 */
const { gasPrice: maxFeePerGas, ...common } = legacy
const newer = { ...common, maxFeePerGas, maxPriorityFeePerGas: '0x1' }

it('speaks to each firmware in its own words', async () => {
  // Makes the same calls for one message version and returns the names of the sent messages in
  // order, without the word Ethereum.
  const list = async (messageVersion: 'latest' | 'v1') => {
    const { run, sent } = createMethodRunner({ messageVersion })
    const messageHex = '4772c3bc657a69'
    expect(await run(EvmGetAddress, { bundle: [{ path, chainId: 1 }] })).toEqual([{ path, address }])
    const { signature } = await run(EvmSignMessage, { path, messageHex })
    await run(EvmVerifyMessage, { address, messageHex, signature })
    // The device is still asked here, which is why VerifyMessage stands twice in the expected
    // list.
    const wrong = { address: friend, messageHex, signature }
    await expect(run(EvmVerifyMessage, wrong)).rejects.toThrow('Invalid signature')
    await run(EvmSignTransaction, { path, transaction: legacy })
    await run(EvmSignTransaction, { path, transaction: newer })
    // Without data, EvmSignTypedData has nothing to read and falls back to these hashes.
    const hashes = { path, domainHash: '01'.repeat(32), messageHash: '02'.repeat(32) }
    await run(EvmSignMessageEIP712, hashes)
    await run(EvmSignTypedData, hashes)
    // The domain has no members and Mail has one, so the device asks for two structs but a single
    // value.
    const types = { EIP712Domain: [], Mail: [{ name: 'text', type: 'string' }] }
    const data = { types, primaryType: 'Mail', domain: {}, message: { text: 'Grüezi' } }
    const typed = await run(EvmSignTypedData, { path, data })
    // ethers recovers the signer from the data, so a type or value that was described wrongly
    // would give another address.
    expect(verifyTypedData({}, { Mail: types.Mail }, data.message, `0x${typed.signature}`)).toBe(address)
    return sent.map(({ type }) => type.replace('Ethereum', ''))
  }
  const older = ['GetAddress', 'SignMessage', 'VerifyMessage', 'VerifyMessage', 'SignTx', 'SignTxEIP1559']
  const typed = ['SignTypedHash', 'SignTypedData', 'StructAck', 'StructAck', 'ValueAck']
  // SignMessageEIP712 has the same name in both lists, while the names around it gain a suffix on
  // the latest firmware.
  expect(await list('v1')).toEqual([...older, 'SignMessageEIP712', ...typed])
  const rename = (names: string[]) => names.map((name) => `${name}Kelvra`)
  expect(await list('latest')).toEqual([...rename(older), 'SignMessageEIP712', ...rename(typed)])
})

describe('transactions', () => {
  it('brings long data in the pieces that the device asks for', async () => {
    // Gives the length of the piece in each sent message, counted in hex digits, so twice the
    // number of bytes.
    const sizes = async (length: number) => {
      const { run, sent } = createMethodRunner()
      await run(EvmSignTransaction, { path, transaction: { ...legacy, data: `0x${'ab'.repeat(length)}` } })
      return sent.map(({ message }) => {
        const first = 'data_initial_chunk' in message ? message.data_initial_chunk : undefined
        const next = 'data_chunk' in message ? message.data_chunk : undefined
        return (first ?? next)?.length
      })
    }
    // No data means a message without a piece. 1024 bytes fill one piece of 2048 digits, and 3000
    // bytes split into 1024, 1024 and 952, the last being 1904 digits.
    expect([await sizes(0), await sizes(1024), await sizes(3000)]).toEqual([
      [undefined],
      [2048],
      [2048, 2048, 1904],
    ])
  })

  // On chain 1, a 1 becomes 1 + 2 + 35 = 38, or 0x26. On chain 56, a bare 0 and a finished 147
  // both give 0x93. The last chain is the largest exact integer of a Number, and its result of 2
  // ** 54 + 34 would be rounded without BigInt.
  it.each([
    [1, 1, '0x26'],
    [56, 0, '0x93'],
    [56, 147, '0x93'],
    [2 ** 53 - 1, 1, '0x40000000000022'],
  ])('marks a signature as one for chain %i', async (chainId, signature_v, v) => {
    // The handler stands in for the signing step, so that the test chooses signature_v itself.
    const { run } = createMethodRunner({
      handlers: {
        EthereumSignTxKelvra: async () => ({
          type: 'EthereumTxRequestKelvra',
          message: { signature_v, signature_r: '01', signature_s: '02' },
        }),
      },
    })
    const transaction = { ...legacy, chainId }
    expect(await run(EvmSignTransaction, { path, transaction })).toEqual({ v, r: '0x01', s: '0x02' })
  })

  it('refuses what has no fee, before the device is asked', async () => {
    const { run, sent } = createMethodRunner()
    // The first has no fee, so gasPrice is missing. The second still has a priority fee, which
    // makes it a newer transaction whose maxFeePerGas is missing.
    for (const transaction of [common, { ...newer, maxFeePerGas: undefined }]) {
      await expect(run(EvmSignTransaction, { path, transaction })).rejects.toThrow(
        'Missing required parameter',
      )
    }
    expect(sent).toEqual([])
  })

  it('lets the account take code: with its own signature, or one that comes along', async () => {
    // A second account, whose finished authorization travels along with the one that the device
    // signs.
    const other = Wallet.createRandom()
    const given = await other.authorize({ address: friend, nonce: 3, chainId: 1 })
    const { r, s, yParity } = given.signature
    const authorization = { chainId: 1, address: friend, nonce: '0x1' }
    // The first entry has a path and no signature, so the device signs it; adding 2 ** 31 marks an
    // index as hardened. The second brings its signature and needs no path.
    const authorizationList = [
      { ...authorization, addressN: [44, 60, 0].map((index) => index + 2 ** 31).concat(0, 0) },
      { ...authorization, nonce: '0x3', yParity, r, s },
    ]
    const params = { path, transaction: { ...newer, authorizationList } }
    const { run } = createMethodRunner()
    // Just the first entry is picked, as it is the one that the device signed.
    const { authorizationSignatures: [own] = [], ...signature } = await run(EvmSignTransaction, params)
    // The device's r and s come without 0x, which ethers needs.
    const ownSignature = Signature.from({
      r: `0x${own?.r}`,
      s: `0x${own?.s}`,
      yParity: own?.yParity === 1 ? 1 : 0,
    })
    const made = { address: friend, nonce: 1n, chainId: 1n, signature: ownSignature }
    expect(verifyAuthorization(made, ownSignature)).toBe(address)
    // The transaction is rebuilt with both authorizations, in the order in which they were sent.
    // ethers recovers the sender from its content, so a field that was signed differently would
    // give another address.
    const { from } = Transaction.from({
      ...newer,
      nonce: 0,
      type: 4,
      signature,
      authorizationList: [made, given],
    })
    expect(from).toBe(address)
    // Older firmware has no message for this, and the empty list of sent messages shows that the
    // call fails first.
    const old = createMethodRunner({ messageVersion: 'v1' })
    await expect(old.run(EvmSignTransaction, params)).rejects.toThrow('EIP7702 not supported by this device')
    expect(old.sent).toEqual([])
  })
})

describe('typed data', () => {
  // Negative numbers are written in two's complement: -1 in one byte is 256 - 1 = 255, or ff, and
  // -0x80 in two bytes is 65536 - 128 = 65408, or ff80.
  it.each([
    ['int8', -1, 'ff'],
    ['int16', '-0x80', 'ff80'],
    ['uint16', '0x1', '0001'],
    ['uint256', 2n ** 256n - 1n, 'f'.repeat(64)],
    ['uint8', 256, 'Overflow when trying to convert number 256 into 1 bytes'],
    ['int8', 128, 'Overflow when trying to convert number 128 into 1 bytes'],
    ['uint256', -1, 'Cannot convert negative number to unsigned interger: -1'],
    ['int512', 1, 'Int byte size must be between 1 and 32 (8 and 256 bits)'],
    ['bool', true, '01'],
    ['string', 'ü', 'c3bc'],
    ['bytes', '0x0102', '0102'],
    ['Mail', {}, 'Unsupported data type for direct field encoding: Mail'],
  ])('writes %s %s', (type, value, expected) => {
    const write = () => encodeData(type, value)
    // Encoded hex has no spaces, so an expected text with a space is an error message.
    if (expected.includes(' ')) expect(write).toThrow(expected)
    else expect(write()).toBe(expected)
  })

  it.each([
    ['uint64[3]', { data_type: 'ARRAY', size: 3, entry_type: { data_type: 'UINT', size: 8 } }],
    ['Mail[]', { data_type: 'ARRAY', entry_type: { data_type: 'STRUCT', size: 1, struct_name: 'Mail' } }],
    ['bytes', { data_type: 'BYTES' }],
    ['bytes32', { data_type: 'BYTES', size: 32 }],
  ])('describes %s', (type, expected) => {
    const types = { Mail: [{ name: 'text', type: 'string' }] }
    expect(getFieldType(type, types)).toEqual(expected)
    // Objects inherit toString, so a plain lookup in the types would find something under that
    // name.
    expect(() => getFieldType('toString', types)).toThrow('No type definition specified: toString')
  })

  // Signs with changed device features and returns the type of the first sent message, which tells
  // the chosen way. The hashes are given by default, so that either way can succeed.
  const sign = async (message: object, device: Partial<typeof exampleFeatures>, change: object = {}) => {
    const { run, sent } = createMethodRunner({ features: { ...exampleFeatures, ...device } })
    const types = { EIP712Domain: [], Mail: [{ name: 'data', type: 'bytes' }] }
    const data = { types, primaryType: 'Mail', domain: {}, message: { ...message } }
    const hashes = { domainHash: `0x${'01'.repeat(32)}`, messageHash: '02'.repeat(32) }
    await run(EvmSignTypedData, { path, data, ...hashes, ...change })
    return sent[0]?.type
  }
  const [whole, hashed, oldest] = [
    'EthereumSignTypedDataKelvra',
    'EthereumSignTypedHashKelvra',
    'EthereumSignMessageEIP712',
  ]
  const data = (length: number) => ({ data: `0x${'00'.repeat(length)}` })
  const zelk = { kelvra_device_type: 'ZELK' }
  // The sizes come in pairs around each limit, with the last that fits and the first that doesn't.
  // The lists differ in whether a list holds another directly or through an object.
  it.each([
    [data(1024), zelk, whole],
    [data(1025), zelk, hashed],
    [data(1536), { kelvra_device_type: 'TARNEL1S' }, whole],
    [data(1537), { kelvra_device_type: 'TARNEL1S' }, hashed],
    [data(1025), { kelvra_firmware_version: '4.3.0' }, hashed],
    [{ ...data(0), lists: [[1]] }, {}, hashed],
    [{ ...data(0), lists: [{ list: [1] }] }, {}, whole],
    [data(0), { ...zelk, capabilities: [] }, hashed],
    [data(0), { ...zelk, capabilities: [], kelvra_firmware_version: '2.1.9' }, oldest],
  ])('is shown where the device can read it (%#)', async (message, device, expected) => {
    expect(await sign(message, device)).toBe(expected)
  })

  it('needs the hashes where the device can’t read it', async () => {
    // Data and a domainHash without messageHash fail in init, although this device could read the
    // data.
    await expect(sign(data(0), {}, { messageHash: undefined })).rejects.toThrow('message_hash should only be')
    const missing = { domainHash: undefined, messageHash: undefined }
    // 9999 bytes are above both limits, so the hashes are needed and their absence shows up in
    // run.
    await expect(sign(data(9999), {}, missing)).rejects.toThrow('domainHash is required')
  })
})

// Plain digits are read as decimal, so 38 stays 38, while 0x38 is 56. Digits with letters, as in
// ff, are read as hex, and blank or undefined gives 0.
it.each([
  ['0x38', 56],
  ['38', 38],
  ['ff', 255],
  ['  ', 0],
  [undefined, 0],
  [56, 56],
])('reads the chain %j', (text, chainId) => {
  expect(parseChainId(text)).toBe(chainId)
  for (const other of ['1.5', '0xyz', {}]) expect(() => parseChainId(other)).toThrow('Invalid chainId')
})
