/*
 * Checks how call data and encoded transactions are read before they are shown. Calls are encoded
 * with the library or written by hand as hex, then run through the decoder's parsers for ERC-20,
 * ERC-721, ERC-1155 and batch transfers side by side, since one selector may belong to several.
 * The other tests cover the selector constants, the native form of records and signed texts, and
 * how allowances are written. They need no network and share no state that changes.
 */
import { getAddress, Interface, MaxUint256, Wallet } from 'ethers'
import { describe, expect, it } from 'vitest'
import { ABI } from './ABI'
import { checkIsEvmNativeTransfer } from './checkIsEmptyData'
import { EVMContractDecoder } from './EVMContractDecoder'
import { formatValue, InfiniteAmountHex } from './formatValue'
import {
  EErc1155MethodSelectors,
  EErc20MethodSelectors,
  EErc721MethodSelectors,
  EWrapperTokenMethodSelectors,
} from './methodSelectors'
import { parseToNativeTx } from './parseToNativeTx'

const me = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const friend = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8'

it('names functions by their selectors', () => {
  // The library derives the selector from the signature, so the constants are compared with a
  // computed value and not with a second copy.
  const selectorOf = (signature: string) => new Interface([`function ${signature}`]).fragments[0]
  const functions = {
    'transfer(address,uint256)': EErc20MethodSelectors.tokenTransfer,
    'approve(address,uint256)': EErc20MethodSelectors.tokenApprove,
    'allowance(address,address)': EErc20MethodSelectors.tokenAllowance,
    'safeTransferFrom(address,address,uint256)': EErc721MethodSelectors.safeTransferFrom,
    'safeTransferFrom(address,address,uint256,uint256,bytes)': EErc1155MethodSelectors.safeTransferFrom,
    'deposit()': EWrapperTokenMethodSelectors.deposit,
    'withdraw(uint256)': EWrapperTokenMethodSelectors.withdraw,
  }
  for (const [signature, selector] of Object.entries(functions)) {
    expect(selectorOf(signature)).toHaveProperty('selector', selector)
  }
})

describe('a call', () => {
  const decoder = new EVMContractDecoder()
  const parseAll = (data: string) => {
    const tx = { data, value: 0n }
    const parsed = [
      decoder.parseERC20(tx),
      decoder.parseERC721(tx),
      decoder.parseERC1155(tx),
      decoder.parseBatchTransfer(tx),
    ]
    // Keeps null for a parser that found nothing, and writes arguments as text, so that amounts
    // and addresses compare alike. The place in the list tells which parser answered.
    return parsed.map((call) => call && [call.signature, ...call.args.map(String)])
  }

  it('parses by each standard that has the function, with its arguments in order', () => {
    const approval = new Interface(ABI.ERC20).encodeFunctionData('approve', [friend, MaxUint256])
    const approved = [
      'approve(address,uint256)',
      '0x70997970C51812dc3A010C7d01b50e0d17dc79C8',
      `${MaxUint256}`,
    ]
    // ERC-20 and ERC-721 share this selector; the second argument is an amount in one and a token
    // id in the other, so both parsers answer.
    expect(parseAll(approval)).toEqual([approved, approved, null, null])

    // The data '0x00' is one byte, padded to a word of 32. The last 62 hex digits are therefore 31
    // bytes of padding, which the shortened call below goes without.
    const gift = new Interface(ABI.ERC1155).encodeFunctionData('safeTransferFrom', [me, friend, 7, 2, '0x00'])
    const given = [
      null,
      null,
      [
        'safeTransferFrom(address,address,uint256,uint256,bytes)',
        '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
        '0x70997970C51812dc3A010C7d01b50e0d17dc79C8',
        '7',
        '2',
        '0x00',
      ],
      null,
    ]
    expect(parseAll(gift)).toEqual(given)
    // Contracts take its last bytes also where they don't fill a word.
    expect(parseAll(gift.slice(0, -62))).toEqual(given)
  })

  // In the first row the 12 bytes before the address are ff instead of zero, and are ignored. In
  // the second the amount has 62 digits instead of 64: the missing last byte reads as zero, which
  // turns 0x01 into 0x0100, or 256.
  it.each([
    [
      'an address with letters in front',
      `0xa9059cbb${'ff'.repeat(12)}${friend.slice(2)}${'0'.repeat(63)}7`,
      '7',
    ],
    ['an amount without its end', `0xa9059cbb${'0'.repeat(24)}${friend.slice(2)}${'0'.repeat(61)}1`, '256'],
  ])('is read as contracts read it: %s', (_, data, amount) =>
    expect(parseAll(data)[0]).toEqual(['transfer(address,uint256)', getAddress(friend), amount]),
  )

  // The last one has the selector of `transferFrom` and the length of its three words, but they
  // aren't hex.
  it.each(['0x', '', '0x12345678', 'nonsense', `0x23b872dd${'zz'.repeat(96)}`])(
    'that is none of them parses as nothing: %j',
    (data) => expect(parseAll(data)).toEqual([null, null, null, null]),
  )
})

describe('the native form', () => {
  it('of a record takes the gas limit by either name, and leaves out what is missing', async () => {
    // 0x5208 is 21000. An empty gas price and a fee that is no number both end up undefined, which
    // `toEqual` treats like a missing field.
    const encodedTx = { from: me, to: friend, nonce: 3, gas: '0x5208', gasPrice: '0x', maxFeePerGas: 'soon' }
    expect(await parseToNativeTx({ encodedTx })).toEqual({
      from: me,
      to: friend,
      nonce: 3,
      value: 0n,
      gasLimit: 21_000n,
    })
    // With both names present `gasLimit` wins, and `gas` is ignored.
    expect(await parseToNativeTx({ encodedTx: { gasLimit: '0x6000', gas: '0x1', value: '0x10' } })).toEqual({
      value: 16n,
      gasLimit: 0x6000n,
    })
  })

  // The last value is 2^256, one more than a uint256 can hold.
  it.each(['1.5', '-1', '1e18', '0xzz', 'all', `0x1${'0'.repeat(64)}`])(
    'refuses the value %s instead of showing 0',
    async (value) => {
      await expect(parseToNativeTx({ encodedTx: { value } })).rejects.toThrow('value is not a whole number')
    },
  )

  it('of a signed text tells who signed it', async () => {
    // The serialised text holds no sender: `from` is recovered from the signature, so a fresh key
    // shows that it is really computed.
    const wallet = Wallet.createRandom()
    const signed = await wallet.signTransaction({
      type: 2,
      to: friend,
      value: 5,
      nonce: 1,
      gasLimit: 21_000,
      maxFeePerGas: 9,
      maxPriorityFeePerGas: 0,
      chainId: 31_337,
    })
    const tx = await parseToNativeTx({ encodedTx: signed })
    expect(tx).toMatchObject({ from: wallet.address.toLowerCase(), to: friend, value: 5n, chainId: '31337' })
    // A priority fee of zero has to stay 0n and not turn into a missing one, while the gas price,
    // which this type doesn't have, is undefined.
    expect(tx).toMatchObject({
      maxFeePerGas: 9n,
      maxPriorityFeePerGas: 0n,
      gasPrice: undefined,
      gasLimit: 21_000n,
    })
    expect(checkIsEvmNativeTransfer({ tx })).toBe(true)
    // One zero byte is still data, so this counts as a call.
    expect(checkIsEvmNativeTransfer({ tx: { data: '0x00' } })).toBe(false)
  })
})

it('writes allowances as amounts, and the largest one as a word', () => {
  expect(formatValue(InfiniteAmountHex, 6)).toBe('Infinite')
  // Only the exact maximum becomes the word; one less is written out in full.
  expect(formatValue(MaxUint256 - 1n, 0)).toBe(`${MaxUint256 - 1n}`)
  expect([1_500_000n, 1_000_000n, 0n].map((value) => formatValue(value, 6))).toEqual(['1.5', '1.0', '0.0'])
  expect(formatValue(5n, 0)).toBe('5')
  // 10^60 units at 255 decimals are 10^-195, hence 194 zeros before the 1.
  expect(formatValue(10n ** 60n, 255)).toBe(`0.${'0'.repeat(194)}1`)
  expect(() => formatValue('1.5', 6)).toThrow()
})
