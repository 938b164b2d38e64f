/*
 * Checks what a confirmation says about a transaction without a server's display: the list of
 * components and the title. Tables pair decoded actions and the unsigned transaction with the
 * expected result, and each row runs through the real converters, so the expected texts are the
 * translated labels. Two further tests cover deposits to a trading account, where title and tags
 * have to agree, and orders that ask an amount back. The records come from shared builders, whose
 * defaults show in the rows, such as 1 ETH paid to 0xB.
 */
import { describe, expect, it } from 'vitest'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import {
  createApproval,
  createDecodedTx,
  createFunctionCall,
  createTransfer,
  createTransferInfo,
} from '../../testing/testRecords'
import { convertDecodedTxActionsToSignatureConfirmTxDisplayComponents } from './convertDecodedTxActionsToSignatureConfirmTxDisplayComponents'
import { convertDecodedTxActionsToSignatureConfirmTxDisplayTitle } from './convertDecodedTxActionsToSignatureConfirmTxDisplayTitle'

/**
 * The sender's side is on evm--1, so the same network for the receiver makes a swap and another
 * one a bridge. What is given as built is added to the server's answer, for example a deposit.
 */
const createSwapInfo = (
  receiverNetworkId: string,
  built?: Partial<SwapTxInfo['swapBuildResData']>,
): SwapTxInfo => {
  const createSide = (networkId: string) => ({
    amount: '1',
    token: {
      networkId,
      contractAddress: '',
      symbol: 'ETH',
      name: 'Ether',
      decimals: 18,
      isNative: true,
      logoURI: '',
      networkLogoURI: '',
    },
    accountInfo: { accountId: 'hd-1--0', networkId },
  })
  // The receiving address differs from the account's, so that a mix-up of the two would show in
  // the expected rows.
  return {
    protocol: EProtocolOfExchange.SWAP,
    sender: createSide('evm--1'),
    receiver: createSide(receiverNetworkId),
    accountAddress: '0xA',
    receivingAddress: '0xReceiver',
    swapBuildResData: { result: { info: { provider: 'p', providerName: 'P' } }, ...built },
  }
}
const stakingInfo: StakingInfo = { label: EEarnLabels.Stake, protocol: 'Lender' }

/**
 * The amount and symbol are left to the builder's defaults, which the rows expect as 1 ETH.
 */
const sends = [createTransferInfo({ networkId: 'evm--1' })]
const receives = [createTransferInfo({ symbol: 'USDX', amount: '2000' })]

describe('components', () => {
  /** Each component as its label, what it shows, and whether the user can open or edit it. */
  const describeComponent = (component: TxDisplayComponent) => {
    // A kind that no row expects comes out as its bare type, so it fails the comparison instead of
    // going unnoticed.
    switch (component.type) {
      case EParseTxComponentType.InternalAssets:
        return [component.label, component.transferDirection, component.amountParsed, component.symbol]
      case EParseTxComponentType.Address:
        return [component.label, component.address, component.isNavigable]
      case EParseTxComponentType.Approve:
        return [component.label, component.amountParsed, component.isEditable]
      case EParseTxComponentType.Default:
        return [component.label, component.value]
      default:
        return [component.type]
    }
  }

  // What a row sets beside its actions. Fields left out stay undefined, which the converters take
  // as a single transaction on a chain that isn't one of coins.
  type Context = { unsignedTx?: Partial<UnsignedTx>; isMultiTxs?: boolean; isUTXO?: boolean }
  // Order counts within each row, as it is the order on the screen. Both bridge rows lead to a
  // promise and a deposit address, one by the server's deposit, the other by a payee on an
  // internal swap. The promise cuts 1999.99996 to 1,999.9999 rather than rounding it up to 2,000.
  // The last row has actions whose details are missing, and one without a recipient: they add
  // nothing, not even an empty entry.
  const cases: [string, DecodedTxAction[], Context, unknown[][]][] = [
    [
      'a transfer',
      [createTransfer({ sends })],
      {},
      [
        ['Asset', 'out', '1', 'ETH'],
        ['To', '0xB', false],
      ],
    ],
    [
      'a swap without a contract, and a payment that its server added',
      [createTransfer({ sends, receives, to: '', isInternalSwap: true }), createTransfer({ sends })],
      { unsignedTx: { swapInfo: createSwapInfo('evm--1') } },
      [
        ['Pay', 'out', '1', 'ETH'],
        ['You receive (estimated)', 'in', '2000', 'USDX'],
        ['Received at', '0xReceiver', undefined],
        ['Asset', 'out', '1', 'ETH'],
        ['To', '0xB', false],
      ],
    ],
    [
      'a payment to a bridge, which promises no digit more',
      [createTransfer({ sends, receives: [createTransferInfo({ symbol: 'USDX', amount: '1999.99996' })] })],
      { unsignedTx: { swapInfo: createSwapInfo('sol--101', { deposit: { to: '0xB', amount: '1' } }) } },
      [
        ['Pay', 'out', '1', 'ETH'],
        ['Promised by P', '1,999.9999 USDX'],
        ['Received at', '0xReceiver', undefined],
        ['Deposit address', '0xB', false],
      ],
    ],
    [
      'a transaction for a bridge that only pays it',
      [createTransfer({ sends, receives, isInternalSwap: true })],
      { unsignedTx: { swapInfo: { ...createSwapInfo('sol--101'), payee: '0xB' } } },
      [
        ['Pay', 'out', '1', 'ETH'],
        ['Promised by P', '2,000 USDX'],
        ['Received at', '0xReceiver', undefined],
        ['Deposit address', '0xB', false],
      ],
    ],
    [
      'staking with a contract',
      [createTransfer({ isInternalStaking: true })],
      { unsignedTx: { stakingInfo } },
      [['Interact with', '0xB', true]],
    ],
    [
      'staking on a chain of coins',
      [createTransfer()],
      { unsignedTx: { stakingInfo }, isUTXO: true },
      [['To', '0xB', false]],
    ],
    [
      'an approval',
      [createApproval('5')],
      {},
      [
        ['Asset', '5', true],
        ['Approve to', '0xSpender', true],
      ],
    ],
    [
      'a revocation',
      [createApproval('0.0')],
      {},
      [
        ['Asset', '0.0', false],
        ['Revoke from', '0xSpender', true],
      ],
    ],
    ['an approval in a batch', [createApproval('5')], { isMultiTxs: true }, [['Approve', '5', false]]],
    ['a revocation in a batch', [createApproval('0')], { isMultiTxs: true }, [['Revoke', '0', false]]],
    [
      'several actions, in their order',
      [createFunctionCall(), createFunctionCall(''), createTransfer({ sends, to: '' })],
      {},
      [
        ['Operation', 'mint'],
        ['Interact with', '0xContract', true],
        ['Operation', 'mint'],
        ['Asset', 'out', '1', 'ETH'],
      ],
    ],
    [
      'what has nothing to show',
      [
        { type: EDecodedTxActionType.NFT_MINT },
        { type: EDecodedTxActionType.ASSET_TRANSFER },
        { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xA', to: '' } },
      ],
      {},
      [],
    ],
  ]

  it.each(cases)('of %s', (_, actions, { unsignedTx, ...context }, expected) => {
    // The row's unsignedTx is merged over an empty encodedTx, while isMultiTxs and isUTXO go to
    // the converter directly.
    const components = convertDecodedTxActionsToSignatureConfirmTxDisplayComponents({
      decodedTx: createDecodedTx({ actions }),
      unsignedTx: { encodedTx: {}, ...unsignedTx },
      ...context,
    })
    expect(components.map(describeComponent)).toEqual(expected)
  })
})

// The rows fix which action names the whole when there are several. Swap info wins over an
// approval, an approval over a payment or trade, and a payment over a receipt or a revocation. A
// call, or something unreadable beside a payment, makes it a contract interaction. Staking info
// alone doesn't name an earn order: an action has to be marked as staking too.
describe('title', () => {
  const approval = createApproval('5')
  const cases: [string, DecodedTxAction[], Partial<UnsignedTx>, string][] = [
    ['a swap after its approval', [approval], { swapInfo: createSwapInfo('evm--1') }, 'Swap'],
    ['a bridge', [approval], { swapInfo: createSwapInfo('evm--10') }, 'Bridge'],
    ['an earn order', [approval, createTransfer({ isInternalStaking: true })], { stakingInfo }, 'Deposit'],
    ['an approval in place of an earn order', [approval], { stakingInfo }, 'Approval'],
    ['a send', [createTransfer({ sends })], {}, 'Send'],
    ['a receipt', [createTransfer({ receives })], {}, 'Receive'],
    ['a receipt before a payment', [createTransfer({ receives }), createTransfer({ sends })], {}, 'Send'],
    ['a revocation before a payment', [createApproval('0'), createTransfer({ sends })], {}, 'Send'],
    [
      'a receipt before a call',
      [createTransfer({ receives }), createFunctionCall()],
      {},
      'Contract interaction',
    ],
    ['a trade', [createTransfer({ sends, receives })], {}, 'Contract interaction'],
    ['a trade and an approval', [createTransfer({ sends, receives }), approval], {}, 'Approval'],
    ['a payment before an approval', [createTransfer({ sends }), approval], {}, 'Approval'],
    [
      'a payment beside what nobody can read',
      [
        createTransfer({ sends }),
        { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: '0xA', to: '0xB' } },
      ],
      {},
      'Contract interaction',
    ],
    ['a revocation', [createApproval('0')], {}, 'Revoke approval'],
    ['nothing known', [], {}, 'Contract interaction'],
  ]

  it.each(cases)('of %s', (_, actions, lastTx, expected) => {
    // The actions are in the first transaction and the swap or staking info in the last, as when
    // an approval precedes the order, so the title has to take both into account.
    const title = convertDecodedTxActionsToSignatureConfirmTxDisplayTitle({
      decodedTxs: [createDecodedTx({ actions }), createDecodedTx()],
      unsignedTxs: [{ encodedTx: {} }, { encodedTx: {}, ...lastTx }],
    })
    expect(title).toBe(expected)
  })
})

// A payment counts as a deposit by its network, recipient, token and amount together. The checks
// below start from one that fits and then change the token, the amount or the company it is in.
it('calls what goes to the own trading account a deposit, and nothing else that is paid there', () => {
  const [to, networkId] = [HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID]
  // Exactly 5 still counts, while 4.99 below doesn't.
  const dollars = createTransferInfo({ to, tokenIdOnNetwork: USDC_TOKEN_INFO.address, amount: '5' })
  // Each argument is the list of payments of one action, and all the actions belong to one
  // transaction. Returns the title and the names of the tags, since both depend on recognizing the
  // deposit.
  const describe = (...payments: DecodedTxTransferInfo[][]) => {
    const decodedTx = createDecodedTx({
      networkId,
      actions: payments.map((sends) => createTransfer({ sends, to })),
    })
    const unsignedTx = { encodedTx: {} }
    const components = convertDecodedTxActionsToSignatureConfirmTxDisplayComponents({ decodedTx, unsignedTx })
    const title = convertDecodedTxActionsToSignatureConfirmTxDisplayTitle({
      decodedTxs: [decodedTx],
      unsignedTxs: [unsignedTx],
    })
    // Assets have no tags, so components without that field are passed over.
    return [title, components.flatMap((part) => ('tags' in part ? part.tags.map(({ name }) => name) : []))]
  }
  expect(describe([dollars])).toEqual(['Deposit', ['Your trading account']])
  // The same address paid in another token is a plain send without a tag.
  expect(describe([createTransferInfo({ to })])).toEqual(['Send', []])
  // Less than the exchange credits is lost.
  expect(describe([{ ...dollars, amount: '4.99' }])).toEqual(['Send', []])
  // Beside a deposit, a payment to somebody else stays one.
  expect(describe([dollars], [createTransferInfo()])[0]).toBe('Send')
})

it('tells how much an order asks back, without a sign: it comes later', () => {
  // There is no logoURI here, although the component has one: the converter fills in an empty
  // string, and toMatchObject accepts the additional field.
  const info = { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
  const asked = { token: info, amount: '2' }
  const components = convertDecodedTxActionsToSignatureConfirmTxDisplayComponents({
    decodedTx: createDecodedTx({ actions: [createTransfer({ isInternalStaking: true })] }),
    unsignedTx: { encodedTx: {}, stakingInfo: { label: EEarnLabels.Redeem, protocol: 'Pool', asked } },
  })
  // The amount asked back comes first, ahead of anything that the transaction itself moves.
  const [amount, ...others] = components
  expect(amount).toMatchObject({ amountParsed: '2', token: { info } })
  // A direction would present the amount as paid or received by this very transaction.
  expect(amount).not.toHaveProperty('transferDirection')
  // What follows has to be addresses only: a further asset would show the amount a second time.
  expect(others.every(({ type }) => type === EParseTxComponentType.Address)).toBe(true)
})
