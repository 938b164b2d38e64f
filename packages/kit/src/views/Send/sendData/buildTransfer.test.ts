import { expect, it } from 'vitest'
import { ENFTType } from '@shared/enums/nftType'
import { buildTransfer } from './buildTransfer'

const coin = { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
const token = { ...coin, address: '0xtoken', isNative: false }

const build = ({
  isContract = false,
  txMessage = '',
  networkId = 'evm--1',
  ...changes
}: Partial<Parameters<typeof buildTransfer>[0]> & {
  isContract?: boolean
  txMessage?: string
  networkId?: string
}) =>
  buildTransfer({
    from: '0xme',
    amount: '1.5',
    isMaxSend: false,
    tokenInfo: coin,
    vaultSettings: {},
    isCustomTxMessageEnabled: true,
    values: {
      networkId,
      to: { raw: 'friend.eth', resolved: '0xfriend', pending: false, isContract },
      memo: 'of another network',
      paymentId: '',
      note: '',
      txMessage,
    },
    ...changes,
  })

it('sends to the address behind the name, with the texts that the network takes', () => {
  const { transferInfo, transferPayload } = build({})
  expect(transferInfo).toMatchObject({ from: '0xme', to: '0xfriend', amount: '1.5', tokenInfo: coin })
  expect(transferPayload).toMatchObject({ amountToSend: '1.5', originalRecipient: '0xfriend', isNFT: false })
  expect([transferInfo.memo, transferPayload.memo]).toEqual([undefined, undefined])
  const values = { networkId: 'ton--0', paymentId: '', note: '', txMessage: '' }
  const to = { raw: '0xfriend', resolved: '0xfriend', pending: false }
  // As it was copied, with a mark that nobody sees.
  const copied = build({
    vaultSettings: { withMemo: true },
    values: { ...values, to, memo: ' 104 233\u200B\n' },
  })
  expect(copied.transferInfo.memo).toBe('104 233')
})

it.each([
  { case: 'a call of a contract', isContract: true, txMessage: '0xabcd', hexData: '0xabcd', isCustom: true },
  { case: 'a contract without data', isContract: true, txMessage: '', hexData: undefined, isCustom: false },
  { case: 'a message', txMessage: 'gm', hexData: '0x676d', isCustom: false },
  { case: 'a token', isContract: true, txMessage: '0xabcd', tokenInfo: token, isCustom: false },
  { case: 'a chain without hex data', txMessage: '0xabcd', networkId: 'btc--0', isCustom: false },
  { case: 'the setting being off', txMessage: '0xab', isCustomTxMessageEnabled: false, isCustom: false },
])('hex data for $case', ({ case: _case, hexData, isCustom, ...send }) => {
  const { transferInfo, transferPayload } = build(send)
  expect([transferInfo.hexData, transferPayload.isCustomHexData]).toEqual([hexData, isCustom])
})

it('sends items of an NFT', () => {
  const nftDetails = { itemId: '7', collectionAddress: '0xart', collectionType: ENFTType.ERC1155 }
  const { transferInfo } = build({ nftDetails, tokenInfo: undefined, amount: '3' })
  expect(transferInfo).toMatchObject({
    amount: '3',
    nftInfo: { nftId: '7', nftAddress: '0xart', nftType: 'ERC-1155' },
  })
})
