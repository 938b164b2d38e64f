/*
 * Tests the EVM vault through its public methods: building transactions, changing them before
 * signing, describing them and replacing those already sent. A vault is made with stubbed
 * services, so a test decides which tokens are known and what a node or the server answers. What
 * is signed is compared as hex, and what the user sees as actions and alerts. The thread through
 * the cases is that both have to agree, and that input which can't be read exactly leads to an
 * error.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import { Interface, ZeroAddress } from 'ethers'
import { describe, expect, it, onTestFinished } from 'vitest'
import { EDecodedTxActionType, EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ENFTType } from '@shared/enums/nftType'
import { EProtocolOfExchange, EWrappedType } from '@shared/enums/swap'
import { InvalidAddress } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { createAccount, createVaultBackground } from '../testing/testVault'
import type { VaultBackground } from '../base/types'
import { ABI } from './decoder/ABI'
import { encodeApproval } from './transactions/encodeApproval'
import { Vault } from './Vault'

const networkId = presetNetworksMap.eth.id
const account = createAccount()
const from = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266'
const to = '0x2222222222222222222222222222222222222222'
const spender = '0x3333333333333333333333333333333333333333'
const native: TokenInfo = { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
const dollar: TokenInfo = { address: to, symbol: 'USDX', name: 'Dollar', decimals: 6, isNative: false }

/**
 * The services of a test replace whole entries, as they are spread last; to change one method, a
 * test has to spread the known service itself. Tokens are found by the exact text of their
 * address, and any that isn't listed is answered with null.
 */
function createVault({ tokens = [], ...services }: Partial<VaultBackground> & { tokens?: TokenInfo[] } = {}) {
  const known = createVaultBackground()
  return new Vault({
    networkId,
    accountId: account.id,
    backgroundApi: {
      ...known,
      serviceAccount: { ...known.serviceAccount, getDBAccount: async () => account },
      serviceToken: {
        getToken: async ({ tokenIdOnNetwork }) =>
          tokens.find(({ address }) => address === tokenIdOnNetwork) ?? null,
      },
      ...services,
    },
  })
}

/**
 * Prices of gas are in Gwei, by the 9 decimals: '3' below means 3,000,000,000 wei, or 0xb2d05e00.
 */
const common = { feeDecimals: 9, feeSymbol: 'Gwei', nativeDecimals: 18, nativeSymbol: 'ETH' }
const prices = { baseFeePerGas: '1', maxFeePerGas: '3', maxPriorityFeePerGas: '0' }
const newerFee: FeeInfoUnit = { common, gasEIP1559: { ...prices, gasLimit: '21000' } }
const olderFee: FeeInfoUnit = { common, gas: { gasPrice: '0.5', gasLimit: '21000' } }

it('sends nothing that would be lost: to the empty address, tokens to their own contract, or without its memo', async () => {
  // The address is in lower case while the recipient has mixed case, so the two must be compared
  // regardless of case.
  const token: TokenInfo = { ...dollar, address: from.toLowerCase() }
  const build = (tokenInfo: TokenInfo, recipient = from) =>
    createVault().buildUnsignedTx({
      transfersInfo: [{ from: spender, to: recipient, amount: '1', tokenInfo }],
    })
  await expect(build(token)).rejects.toMatchObject({ key: ETranslations.send_refused_own_contract })
  await expect(build(native, ZeroAddress)).rejects.toThrow(InvalidAddress)
  // The same recipient is fine for the coin, which shows that the first refusal was about the
  // token.
  await expect(build(native)).resolves.toMatchObject({ encodedTx: { to: from } })
  // The memo is refused rather than dropped, as the payment would otherwise go out without it.
  const transfersInfo = [{ from: spender, to: from, amount: '1', tokenInfo: native, memo: '7' }]
  await expect(createVault().buildUnsignedTx({ transfersInfo })).rejects.toMatchObject({
    key: ETranslations.swap_provider_needs_memo,
  })
})

describe('numbers', () => {
  const vault = createVault()
  const transfer = (amount: string, tokenInfo = native) =>
    vault.buildEncodedTx({ transfersInfo: [{ from, to, amount, tokenInfo }] })
  const approve = (amount: string) =>
    vault.buildEncodedTx({ approveInfo: { owner: from, spender, amount, tokenInfo: dollar } })
  const wrap = (amount: string) =>
    vault.buildEncodedTx({ wrappedInfo: { from, contract: to, amount, type: EWrappedType.DEPOSIT } })
  // Starts from a new transaction at each call, because updateUnsignedTx changes the one it gets.
  const pay = (feeInfo: FeeInfoUnit) =>
    vault.updateUnsignedTx({ unsignedTx: { encodedTx: { from, to, value: '0x0' } }, feeInfo })
  const payPrice = (gasPrice: string) => pay({ common, gas: { gasPrice, gasLimit: '1' } })
  const payMost = (maxFeePerGas: string) =>
    pay({ common, gasEIP1559: { ...prices, maxFeePerGas, gasLimit: '1' } })
  const limit = (gasLimit: string) => pay({ common, gas: { gasPrice: '1', gasLimit } })
  // The payment of the coin in transfersInfo is needed here: without it the value would stay 0x9
  // whatever maxSendAmount says.
  const sendAll = (maxSendAmount: string) =>
    vault.updateUnsignedTx({
      unsignedTx: {
        encodedTx: { from, to, value: '0x9' },
        transfersInfo: [{ from, to, amount: '1', tokenInfo: native }],
      },
      nativeAmountInfo: { maxSendAmount },
    })
  // One writer for each way in which a typed number reaches a transaction; the keys become the
  // names of the tests.
  const writers = {
    transfer,
    approve,
    wrap,
    payPrice,
    payMost,
    limit,
    sendAll,
    ofToken: (amount: string) => transfer(amount, dollar),
  }

  it.each(Object.entries(writers))('%s: only plain ones, and 0 is one', async (_name, write) => {
    // JavaScript's own Number takes some of these: '0x10' as 16, and '-1' and 'Infinity' as they
    // stand. The second argument of expect names the text that got through.
    for (const number of ['abc', '-1', 'NaN', 'Infinity', '0x10', '1,5', '1 000']) {
      await expect(write(number), number).rejects.toThrow()
    }
    // Zero has its uses, such as an allowance that is taken back, so it mustn't be treated like a
    // missing amount.
    await expect(write('0')).resolves.toBeDefined()
  })

  it('is signed to the last digit or not at all', async () => {
    expect(await transfer('0.000000000000000001')).toMatchObject({ value: '0x1', data: '0x' })
    // One decimal more than the coin has. Rounding would sign another amount than the one typed.
    await expect(transfer('0.0000000000000000001')).rejects.toThrow('More than 18 decimals')
    await expect(approve('0.0000001')).rejects.toThrow('More than 6 decimals')
    // The way through JSON hides from the type checker that the decimals are missing. Without them
    // nobody can tell how many units '5' is.
    const { decimals: _decimals, ...incomplete } = dollar
    const tokenInfo: TokenInfo = JSON.parse(JSON.stringify(incomplete))
    const approveInfo = { owner: from, spender, amount: '5', tokenInfo }
    await expect(vault.buildEncodedTx({ approveInfo })).rejects.toThrow()
    // What a margin for the fee leaves over is no one's choice, nor is a tenth more than an earlier price.
    expect(await payPrice('1.1000000011')).toMatchObject({ encodedTx: { gasPrice: '0x4190ab01' } })
    // Here digits beyond the last are cut off: 1.9 wei becomes 1, as rounding up would ask for
    // more than there is. The price above lost its last tenth of a wei in the same way.
    expect(await sendAll('0.0000000000000000019')).toMatchObject({ encodedTx: { value: '0x1' } })
  })

  it('refuses a payment whose value can’t be read', async () => {
    // A value in a transaction is a whole number of wei, so '1.5' must stop the description
    // instead of being shown as no payment.
    const unsignedTx = { encodedTx: { from, to, value: '1.5' } }
    await expect(vault.buildDecodedTx({ unsignedTx })).rejects.toThrow('value')
  })

  it('never leaves a fee in place that the chosen one doesn’t name', async () => {
    // The fee has neither gas nor gasEIP1559. Ignoring that would sign whatever price the
    // transaction had before.
    await expect(pay({ common })).rejects.toThrow('no price of gas')
  })
})

describe('changes before signing', () => {
  it('has prices of one kind, a limit under both names and the nonce after the one before', async () => {
    const vault = createVault()
    // The earlier nonce is 0 on purpose: a test for truthiness would miss it and not give 1. The
    // old gasPrice is there to be removed by the newer fee.
    const unsignedTx = await vault.buildUnsignedTx({ encodedTx: { from, to, gasPrice: '0x5' }, prevNonce: 0 })
    expect(unsignedTx).toMatchObject({ nonce: 1, encodedTx: { nonce: 1 } })
    // The same object comes back, changed in place, which is why the lines below can go on reading
    // unsignedTx.
    expect(await vault.updateUnsignedTx({ unsignedTx, feeInfo: newerFee })).toBe(unsignedTx)
    // 21,000 is 0x5208, written as gas and as gasLimit.
    const rest = { from, to, nonce: 1, gas: '0x5208', gasLimit: '0x5208' }
    const newerPrices = { maxFeePerGas: '0xb2d05e00', maxPriorityFeePerGas: '0x0' }
    expect(unsignedTx.encodedTx).toEqual({ ...rest, ...newerPrices })
    // Going back to the older kind has to remove both newer prices; 0.5 Gwei is 500,000,000 wei,
    // or 0x1dcd6500.
    await vault.updateUnsignedTx({ unsignedTx, feeInfo: olderFee })
    expect(unsignedTx.encodedTx).toEqual({ ...rest, gasPrice: '0x1dcd6500' })
  })

  it('lowers the value of a payment of all coins, and gives no other transaction any', async () => {
    const vault = createVault()
    const payment = { from, to, amount: '1', tokenInfo: native }
    const update = async (
      nativeAmountInfo: { amount?: string; maxSendAmount?: string },
      encodedTx: EvmEncodedTx,
      transfersInfo = [payment],
    ) => {
      const unsignedTx = { encodedTx, transfersInfo }
      const updated = await vault.updateUnsignedTx({ unsignedTx, nativeAmountInfo })
      return updated.encodedTx
    }
    const encodedTx = { from, to, value: '0x9' }
    // 7 wei is what remains once the fee is off. The amount of 0 beside it must not become the
    // value.
    const all = { amount: '0', maxSendAmount: '0.000000000000000007' }
    expect(await update(all, encodedTx)).toHaveProperty('value', '0x7')
    // Without maxSendAmount the value stays as it was.
    expect(await update({ amount: '0' }, encodedTx)).toEqual(encodedTx)
    // No transfer, or one of a token, means that the value isn't a payment of all coins, so it
    // isn't changed.
    expect(await update(all, encodedTx, [])).toEqual(encodedTx)
    expect(await update(all, encodedTx, [{ ...payment, tokenInfo: dollar }])).toEqual(encodedTx)
    // The transfer still names a coin payment, but this transaction goes to the spender with value
    // 0. It must not begin to pay.
    const approval = { from, to: spender, value: '0x0' }
    expect(await update(all, approval)).toEqual(approval)
  })

  it('signs the allowance that is shown, or fails', async () => {
    const approveInfo: ApproveInfo = { owner: from, spender, amount: '', isMax: true, tokenInfo: dollar }
    // The user lowers an unlimited approval to 1.5, which is 1,500,000 units at 6 decimals.
    const tokenApproveInfo = { allowance: '1.5', isUnlimited: false }
    const data = encodeApproval({ spender, amount: '1.5', decimals: 6 })
    const vault = createVault()
    // Adds approveInfo, which brings the token's decimals along. The transaction of the dapp below
    // goes without it and depends on the token service.
    const build = async () => ({ ...(await vault.buildUnsignedTx({ approveInfo })), approveInfo })

    const lowered = await vault.updateUnsignedTx({ unsignedTx: await build(), tokenApproveInfo })
    expect(lowered).toMatchObject({ encodedTx: { data }, approveInfo: { amount: '1.5', isMax: false } })

    // From a dapp: the token is known to the token service or to nobody.
    const ofDapp = await vault.buildUnsignedTx({ approveInfo })
    // A copy, since updates happen in place: the failed one must leave the transaction as it was.
    const before = structuredClone(ofDapp)
    await expect(vault.updateUnsignedTx({ unsignedTx: ofDapp, tokenApproveInfo })).rejects.toThrow(to)
    expect(ofDapp).toEqual(before)
    // The same transaction, still unchanged, now succeeds because its token is known.
    const knowing = createVault({ tokens: [dollar] })
    expect(await knowing.updateUnsignedTx({ unsignedTx: ofDapp, tokenApproveInfo })).toMatchObject({
      encodedTx: { data },
    })

    const unsignedTx = await build()
    const unchanged = structuredClone(unsignedTx)
    // The allowance can be read but the price can't. If the first were written before the second
    // is checked, a failure would leave a transaction with half of the changes.
    const failing = { common, gas: { gasPrice: 'x', gasLimit: '1' } }
    const update = { unsignedTx, tokenApproveInfo, feeInfo: failing }
    await expect(vault.updateUnsignedTx(update)).rejects.toThrow()
    expect(unsignedTx).toEqual(unchanged)
  })
})

it('takes call data from dapps by either name, and nothing that would pay nobody', async () => {
  const build = (encodedTx: object) => createVault().buildUnsignedTx({ encodedTx: { from, ...encodedTx } })
  expect(await build({ to, input: '0x12' })).toMatchObject({ encodedTx: { data: '0x12' } })
  // Signing either of the two could be what the site didn't mean, so the vault doesn't choose.
  await expect(build({ to, input: '0x12', data: '0x34' })).rejects.toThrow('two different data')
  // Value without a recipient and without any code would be lost. Data without a recipient, as in
  // the last case, creates a contract and is let through.
  await expect(build({ value: '0x5', data: '0x' })).rejects.toThrow('no recipient')
  expect(await build({ data: '0x12' })).toMatchObject({ encodedTx: { data: '0x12' } })
})

describe('what a transaction is said to do', () => {
  const decode = async (encodedTx: EvmEncodedTx, tokens: TokenInfo[] = []) => {
    const unsignedTx = { encodedTx: { from, to, ...encodedTx } }
    return (await createVault({ tokens }).buildDecodedTx({ unsignedTx, isToContract: true })).actions
  }
  const payment = { amount: '1.5', symbol: 'ETH', isNative: true, to }
  // 1,500,000,000,000,000,000 wei, the 1.5 ETH of the payment above.
  const value = '0x14d1120d7b160000'

  it('always names the coins that leave, whoever gets them and whatever is known of them', async () => {
    expect(await decode({ value })).toMatchObject([{ assetTransfer: { sends: [payment] } }])
    // The call can't be read, but the coins leave all the same, so the payment is what gets shown.
    expect(await decode({ value, data: '0x12345678' })).toMatchObject([
      { assetTransfer: { sends: [payment] } },
    ])
    expect(await decode({ data: '0x12345678' })).toMatchObject([{ type: EDecodedTxActionType.UNKNOWN }])

    // An approval that also carries coins must give two actions. Their order is left open by
    // arrayContaining.
    const data = encodeApproval({ spender, amount: '', decimals: 6, isUnlimited: true })
    const actions = await decode({ value, data }, [dollar])
    expect(actions).toHaveLength(2)
    expect(actions).toMatchObject(
      expect.arrayContaining([
        expect.objectContaining({ type: EDecodedTxActionType.ASSET_TRANSFER }),
        expect.objectContaining({ type: EDecodedTxActionType.TOKEN_APPROVE }),
      ]),
    )
  })

  it('shows as received only what the account gets', async () => {
    const payments = [
      [spender, to, { functionCall: { functionName: 'transferFrom' } }],
      [spender, from, { assetTransfer: { receives: [{ amount: '5' }] } }],
      [from, spender, { assetTransfer: { sends: [{ amount: '5' }] } }],
    ] as const
    // The signer is the same in all three rows. Moving tokens between two others is only a
    // function call, getting them is a receipt, and moving one's own by transferFrom counts as
    // sending.
    for (const [payer, payee, shown] of payments) {
      const data = new Interface(ABI.ERC20).encodeFunctionData('transferFrom', [payer, payee, 5_000_000n])
      expect(await decode({ data }, [dollar])).toMatchObject([shown])
    }
  })

  // Each row has a call, its arguments, the known tokens, what is shown and whether a warning
  // comes. With a known token the allowance itself is shown, 5,000,000 units as 5.0, and needs no
  // warning. With an unknown one there is no amount to show, so the user is warned, except where
  // the call allows nothing: zero units, the empty address or false.
  it.each<[call: string, args: unknown[], tokens: TokenInfo[], shown: object, isWarned: boolean]>([
    [
      'increaseAllowance',
      [spender, 5_000_000n],
      [dollar],
      { tokenApprove: { spender, amount: '5.0' } },
      false,
    ],
    [
      'increaseApproval',
      [spender, 5_000_000n],
      [dollar],
      { tokenApprove: { spender, amount: '5.0' } },
      false,
    ],
    ['increaseAllowance', [spender, 0n], [dollar], { functionCall: {} }, false],
    ['increaseAllowance', [spender, 5n], [], { functionCall: {} }, true],
    ['increaseApproval', [spender, 5n], [], { functionCall: {} }, true],
    ['approve', [spender, 5n], [], { functionCall: {} }, true],
    ['approve', [ZeroAddress, 5n], [], { functionCall: {} }, false],
    ['setApprovalForAll', [spender, true], [], { functionCall: {} }, true],
    ['setApprovalForAll', [spender, false], [], { functionCall: {} }, false],
  ])('tells who may take what from then on: %s %s', async (call, args, tokens, shown, isWarned) => {
    const contract = new Interface([...ABI.ERC20, ...ABI.ERC1155])
    const written = contract.encodeFunctionData(call, args)
    // Both are signed as the same bytes.
    for (const data of [written, written.replace('0x', '0X')]) {
      const decoded = await createVault({ tokens }).buildDecodedTx({
        unsignedTx: { encodedTx: { from, to, data } },
      })
      // An array in toMatchObject must also have the same length, so this proves that there is
      // exactly one action.
      expect(decoded.actions).toMatchObject([shown])
      // Calls that couldn't be shown as an allowance are marked as concerning a token.
      expect(decoded.actions[0]?.isOfToken ?? false).toBe('functionCall' in shown)
      expect(decoded.txDisplay?.alerts ?? []).toHaveLength(isWarned ? 1 : 0)
    }
  })

  it('warns of an approval that another contract or call hides', async () => {
    const allowances = new Interface(ABI.ALLOWANCES)
    const multicall = new Interface(ABI.MULTICALL)
    // This approve has four arguments and names the token itself, so it is sent to another
    // contract than the token's.
    const allow = (units: bigint) => allowances.encodeFunctionData('approve', [to, spender, units, 9n])
    const allowAll = (isAllowed: boolean) => allowances.encodeFunctionData('allow', [spender, isAllowed])
    // Wraps calls into one, with a number before the list; the plain form with only the list is
    // tested in one row below.
    const carry = (...calls: string[]) =>
      multicall.encodeFunctionData('multicall(uint256,bytes[])', [9n, calls])
    const approval = encodeApproval({ spender, amount: '1.5', decimals: 6 })
    // Writes one 32-byte word of call data, which is 64 hex digits.
    const word = (number: number) => number.toString(16).padStart(64, '0')
    /** One call that stands there a hundred times. Within one another, no phone could read them all. */
    const repeat = (call: string) =>
      [
        multicall.getFunction('multicall(bytes[])')?.selector,
        word(32) + word(100) + word(3200).repeat(100),
        word(call.length / 2 - 1) + call.slice(2),
      ].join('')
    // In repeat, the offset 3200 is 100 words of 32 bytes: a hundred entries point at the single
    // copy behind the list. Five levels make 100^5, or ten thousand million calls, from little
    // data. The reader has to stop somewhere, and what it hasn't read must give a warning, not
    // silence. Allowances of 0 or false give none, however they are wrapped.
    for (const [data, warnings] of [
      [repeat(repeat(repeat(repeat(repeat(`0x${'12'.repeat(50_000)}`))))), 1],
      [allow(5n), 1],
      [allow(0n), 0],
      [allowAll(true), 1],
      [allowAll(false), 0],
      [`0xcae9ca51${word(1)}${word(5)}`, 1],
      [carry('0x12345678', approval), 1],
      [multicall.encodeFunctionData('multicall(bytes[])', [[carry(allow(5n))]]), 1],
      [carry('0x12345678'), 0],
    ] as const) {
      const { txDisplay } = await createVault().buildDecodedTx({
        unsignedTx: { encodedTx: { from, to, data } },
      })
      expect(txDisplay?.alerts ?? []).toHaveLength(warnings)
    }
  })

  it('adds to an order what its transaction takes beyond it', async () => {
    // The transaction always carries 1.5 ETH; only the token and amount of the order vary.
    const takeFor = async (token: TokenInfo, amount: string) => {
      const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool', send: { token, amount } }
      const unsignedTx = { encodedTx: { from, to: spender, value, data: '0x12345678' }, stakingInfo }
      const { actions } = await createVault().buildDecodedTx({ unsignedTx })
      return actions[0]?.assetTransfer
    }
    const wei = { nativeAmount: '1.5', nativeAmountValue: '1500000000000000000' }
    const inDollars = { amount: '5', symbol: 'USDX' }
    // The order speaks of 5 USDX, so the whole 1.5 ETH is beyond it and gets its own entry.
    expect(await takeFor(dollar, '5')).toMatchObject({
      ...wei,
      sends: [inDollars, { ...payment, to: spender }],
    })
    // The order covers the value exactly, and nothing is added.
    expect(await takeFor(native, '1.5')).toMatchObject({ ...wei, sends: [{ amount: '1.5' }] })
    // Of 1.5 ETH the order names 1, so the other 0.5 is listed separately.
    expect(await takeFor(native, '1')).toMatchObject({ ...wei, sends: [{ amount: '1' }, { amount: '0.5' }] })
    // A server may name its fee so.
    expect(await takeFor(native, '0,001')).toMatchObject({ sends: [{}, { amount: '1.5' }] })
  })

  // The delays are in seconds: 129,600 is 36 hours. The last is the largest uint32, so even that
  // must be written out in full.
  it.each([
    [120, '2 minutes'],
    [129_600, '1 day 12 hours'],
    [0xffff_ffff, '49,710 days 6 hours 28 minutes 15 seconds'],
  ])('tells how long a stake stays locked by what is signed: %d', async (delay, time) => {
    const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool', send: { token: native, amount: '1' } }
    // The delay stands only in the call data, as stakingInfo says nothing of a time.
    const data = new Interface(['function addStake(uint32)']).encodeFunctionData('addStake', [delay])
    const unsignedTx = { encodedTx: { from, to: spender, value, data }, stakingInfo }
    const { txDisplay } = await createVault().buildDecodedTx({ unsignedTx })
    expect(txDisplay?.components).toMatchObject([{ value: time }])
  })

  const forCoins = 'swapExactETHForTokens(uint256,address[],address,uint256)'
  // A call counts as the order only if it fits the label, keeps the result with the account and
  // has the ordered amount. Units of [5] match the 5 wei asked for, while [5, 1] makes 6. For
  // buyVoucherPOL, 10^18 units are the ordered 1, and twice that isn't. The swap is refused when
  // its third argument, who receives the tokens, is somebody else.
  it.each<[label: EEarnLabels, call: string, args: unknown[], isOrder: boolean]>([
    [EEarnLabels.Redeem, 'unlockStake()', [], true],
    [EEarnLabels.Claim, 'unlockStake()', [], false],
    [EEarnLabels.Withdraw, 'addStake(uint32)', [120], false],
    [EEarnLabels.Stake, 'submit(address)', [ZeroAddress], true],
    [EEarnLabels.Stake, forCoins, [1, [spender], from, 1], true],
    [EEarnLabels.Stake, forCoins, [1, [spender], spender, 1], false],
    [EEarnLabels.Redeem, 'requestWithdrawals(uint256[],address)', [[5], from], true],
    [EEarnLabels.Redeem, 'requestWithdrawals(uint256[],address)', [[5], spender], false],
    [EEarnLabels.Redeem, 'requestWithdrawals(uint256[],address)', [[5, 1], from], false],
    [EEarnLabels.Claim, 'requestWithdrawals(uint256[],address)', [[5], from], false],
    [EEarnLabels.Stake, 'requestWithdrawals(uint256[],address)', [[5], from], false],
    [EEarnLabels.Claim, 'claimWithdrawals(uint256[],uint256[])', [[1], [1]], true],
    [EEarnLabels.Stake, 'buyVoucherPOL(uint256,uint256)', ['1000000000000000000', 0], true],
    [EEarnLabels.Stake, 'buyVoucherPOL(uint256,uint256)', ['2000000000000000000', 0], false],
  ])(
    'takes a usual call for its own order, without a warning: %s by %s %j',
    async (label, call, args, isOrder) => {
      const data = new Interface([`function ${call}`]).encodeFunctionData(call, args)
      // Only a stake sends something, and only a redemption names what is asked back; the other
      // labels have neither.
      const send = label === EEarnLabels.Stake ? { token: native, amount: '1' } : undefined
      const asked =
        label === EEarnLabels.Redeem ? { token: native, amount: '0.000000000000000005' } : undefined
      const unsignedTx = {
        encodedTx: { from, to: spender, value: send ? value : '0x0', data },
        stakingInfo: { label, protocol: 'Pool', send, asked },
      }
      const { actions, txDisplay } = await createVault().buildDecodedTx({ unsignedTx })
      expect(actions[0]?.assetTransfer?.isInternalStaking === true).toBe(isOrder)
      // Not even the rows that miss their order raise an alert; they only lose the mark of an
      // order.
      expect(txDisplay?.alerts ?? []).toEqual([])
    },
  )

  it('shows a payment or an approval that stands in the place of an earn order', async () => {
    const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool', send: { token: dollar, amount: '5' } }
    const { serviceAccountProfile: profile, serviceCustomRpc: rpc } = createVaultBackground()
    // With no node of the user's own, the question for the code at an address goes to
    // sendProxyRequest, which is stubbed below.
    const serviceCustomRpc = { ...rpc, getCustomRpcForNetwork: async () => undefined }
    // The code '0x60' stands for a contract; the cases without one pass their own.
    const describe = async (tx: { to: string; data: string; value?: string }, code = '0x60') => {
      const unsignedTx = { encodedTx: { from, value: '0x0', ...tx }, stakingInfo }
      const serviceAccountProfile = { ...profile, sendProxyRequest: async () => [code] }
      const vault = createVault({ tokens: [dollar], serviceAccountProfile, serviceCustomRpc })
      return (await vault.buildDecodedTx({ unsignedTx })).actions
    }
    const word = (hex: string) => hex.replace('0x', '').padStart(64, '0')
    // 0x4c4b40 is 5,000,000, the ordered 5 USDX. The amount fits on purpose, so only the kind of
    // call can give the approval or transfer away.
    const values = word(spender) + word('0x4c4b40')
    expect(await describe({ to: dollar.address, data: `0x095ea7b3${values}` })).toMatchObject([
      { tokenApprove: { spender: expect.stringMatching(new RegExp(spender, 'i')) } },
    ])
    expect(await describe({ to: dollar.address, data: `0xa9059cbb${values}` })).toMatchObject([
      { assetTransfer: { sends: [{ to: expect.stringMatching(new RegExp(spender, 'i')) }] } },
    ])
    expect(await describe({ to: spender, data: '0x', value: '0x1' })).toMatchObject([
      { assetTransfer: { sends: [{ to: spender, isNative: true }] } },
    ])
    // Older tokens read an address whatever stands before it, and have functions of their own.
    const dirtyValues = spender.replace('0x', '').padStart(64, 'f') + word('0x4c4b40')
    // Neither can be read as a usual approval or transfer, yet both go to the token's own
    // contract. They must not be taken for the order, so no transfer may be shown at all.
    for (const data of [`0x095ea7b3${dirtyValues}`, `0xd73dd623${values}`]) {
      const [action] = await describe({ to: dollar.address, data })
      expect(action).not.toHaveProperty('assetTransfer')
    }
    // An unknown call to another contract is still accepted as the order, since pools have
    // functions of many kinds.
    expect(await describe({ to: spender, data: '0x12345678' })).toMatchObject([
      { assetTransfer: { isInternalStaking: true } },
    ])
    // Where no contract is, a call only pays.
    for (const code of ['0x', `0xef0100${'1'.repeat(40)}`]) {
      // The second code is how EIP-7702 marks an ordinary account that delegates to a contract.
      // Here it counts as no contract, just like empty code.
      const [action] = await describe({ to: spender, data: '0x12345678', value: '0x1' }, code)
      expect(action?.assetTransfer).toMatchObject({ sends: [{ to: spender, isNative: true }], receives: [] })
      expect(action?.assetTransfer).not.toHaveProperty('isInternalStaking')
    }
    const pool = new Interface(['function supply(address, uint256, address, uint16)'])
    // The owner is the account that the deposit is credited to, which has to be the signer.
    const lend = async (token: string, amount: bigint, owner: string) => {
      const data = pool.encodeFunctionData('supply', [token, amount, owner, 0])
      return (await describe({ to: spender, data }))[0]?.assetTransfer?.isInternalStaking
    }
    expect(await lend(dollar.address, 5_000_000n, from)).toBe(true)
    // Of more, of another token, or for somebody else.
    expect(await lend(dollar.address, 5_000_001n, from)).toBeUndefined()
    expect(await lend(spender, 5_000_000n, from)).toBeUndefined()
    expect(await lend(dollar.address, 5_000_000n, spender)).toBeUndefined()
  })

  it('takes back as much of a deposit as was ordered', async () => {
    const pool = new Interface(['function withdraw(address, uint256, address)'])
    // The order is for 5 USDX, or 5,000,000 units; ten times as much and a single unit are both
    // refused.
    const takeBack = async (amount: bigint, withdrawAll?: boolean, token = dollar.address) => {
      const receive = { token: dollar, amount: '5' }
      const stakingInfo = { label: EEarnLabels.Withdraw, protocol: 'Pool', receive, withdrawAll }
      const data = pool.encodeFunctionData('withdraw', [token, amount, from])
      const unsignedTx = { encodedTx: { from, to: spender, value: '0x0', data }, stakingInfo }
      const { actions } = await createVault({ tokens: [dollar] }).buildDecodedTx({ unsignedTx })
      return actions[0]?.assetTransfer?.isInternalStaking === true
    }
    expect(await takeBack(5_000_000n)).toBe(true)
    expect(await takeBack(50_000_000n)).toBe(false)
    expect(await takeBack(1n)).toBe(false)
    // The largest uint256 exceeds any real deposit and stands for all of it, which fits an order
    // with withdrawAll.
    expect(await takeBack(2n ** 256n - 1n, true)).toBe(true)
    // Taking out everything doesn't excuse another token than the ordered one.
    expect(await takeBack(2n ** 256n - 1n, true, spender)).toBe(false)
  })

  it('shows an approval or another transfer that stands in the place of a swap', async () => {
    const createSide = (token: TokenInfo, amount: string) => ({
      amount,
      token: { ...token, networkId, logoURI: '', networkLogoURI: '', contractAddress: token.address },
      accountInfo: { accountId: '', networkId },
    })
    // Each swap sells 5 of the given token, and each call goes to the dollar's contract. So a swap
    // that sells ETH can't be fulfilled by any of them.
    const isShownAsSwap = async (sold: TokenInfo, call: string, args: unknown[]) => {
      const swapInfo = {
        protocol: EProtocolOfExchange.SWAP,
        sender: createSide(sold, '5'),
        receiver: createSide(sold === dollar ? native : dollar, '5'),
        accountAddress: from,
        receivingAddress: from,
        swapBuildResData: { result: { info: { provider: 'pool', providerName: 'Pool' } } },
      }
      const data = new Interface(ABI.ERC20).encodeFunctionData(call, args)
      const unsignedTx = { encodedTx: { from, to: dollar.address, value: '0x0', data }, swapInfo }
      const { actions } = await createVault({ tokens: [dollar] }).buildDecodedTx({ unsignedTx })
      return actions[0]?.assetTransfer?.isInternalSwap === true
    }
    // A bridge is paid so.
    expect(await isShownAsSwap(dollar, 'transfer', [spender, 5_000_000n])).toBe(true)
    // One unit above the order is enough to show it as a plain transfer.
    expect(await isShownAsSwap(dollar, 'transfer', [spender, 5_000_001n])).toBe(false)
    expect(await isShownAsSwap(native, 'transfer', [spender, 5_000_000n])).toBe(false)
    // An unlimited approval moves nothing yet, but must not hide behind the name of a swap.
    expect(await isShownAsSwap(native, 'approve', [spender, 2n ** 256n - 1n])).toBe(false)
  })

  it('knows an NFT that the user sends also while nobody can tell of it', async () => {
    // The service knows no NFT, so what is shown can come only from the user's own transfersInfo.
    const vault = createVault({ serviceNFT: { getNFT: async () => undefined } })
    const nftInfo = { nftAddress: to, nftId: '7', nftType: ENFTType.ERC1155 }
    const unsignedTx = await vault.buildUnsignedTx({
      transfersInfo: [{ from, to: spender, amount: '3', nftInfo }],
    })
    const describe = async (tx: typeof unsignedTx) => (await vault.buildDecodedTx({ unsignedTx: tx })).actions
    // The contract's address and the id, joined by a colon, name the NFT; the claims below use the
    // same text as their key.
    const sends = [{ to: spender, amount: '3', tokenIdOnNetwork: `${to}:7`, isNFT: true }]
    expect(await describe(unsignedTx)).toMatchObject([{ assetTransfer: { sends } }])
    // Else it would be offered once more while it is on its way.
    const decodedTx = await vault.buildDecodedTx({ unsignedTx })
    expect((await vault.describeClaims({ decodedTx })).spends).toMatchObject({ [`${to}:7`]: '3' })
    // A site may call it what it likes.
    const [fromSite] = await describe({ encodedTx: unsignedTx.encodedTx })
    expect(fromSite?.type).toBe(EDecodedTxActionType.FUNCTION_CALL)
  })

  it('shows the recipient as it was typed', async () => {
    const vault = createVault({ tokens: [dollar] })
    const typed = '0xAbCdEf0123456789aBcDeF0123456789abcdef01'
    // The transfer has the address in lower case, and call data keeps no letter case either. Only
    // originalRecipient can bring back what was typed.
    const transfersInfo = [{ from, to: typed.toLowerCase(), amount: '2', tokenInfo: dollar }]
    const unsignedTx = await vault.buildUnsignedTx({ transfersInfo })
    const decoded = await vault.buildDecodedTx({
      unsignedTx,
      transferPayload: { originalRecipient: typed },
    })
    // No nonce was given, so the description says 0.
    expect(decoded).toMatchObject({ nonce: 0, status: EDecodedTxStatus.Pending, signer: from })
    expect(decoded.actions[0]?.assetTransfer?.sends).toMatchObject([{ to: typed, amount: '2' }])
  })
})

it('counts tokens as their contract does, whatever the server says of them', async () => {
  const known = createVaultBackground()
  // The server claims 8 decimals, while the contract, asked through the stub below, answers 6.
  const wrong = { ...dollar, decimals: 8 }
  const vault = createVault({
    tokens: [wrong],
    serviceCustomRpc: { ...known.serviceCustomRpc, getCustomRpcForNetwork: async () => undefined },
    serviceAccountProfile: {
      ...known.serviceAccountProfile,
      sendProxyRequest: async () => [`0x${'6'.padStart(64, '0')}`],
    },
  })
  const transfersInfo = [{ from, to: spender, amount: '0.5', tokenInfo: wrong }]
  const { encodedTx } = await vault.buildUnsignedTx({ transfersInfo })
  // 0.5 at 6 decimals is 500,000 units, or 0x7a120. By the server's 8 decimals it would be
  // 50,000,000, a hundred times as much.
  expect(encodedTx).toMatchObject({ data: expect.stringMatching(/0{59}7a120$/) })
  // The description has to count by the contract's decimals too; with 8 it would show 0.005.
  const { actions } = await vault.buildDecodedTx({ unsignedTx: { encodedTx } })
  expect(actions[0]?.assetTransfer?.sends).toMatchObject([{ amount: '0.5' }])
  const approveInfo = { owner: from, spender, amount: '0.5', tokenInfo: wrong }
  expect(await vault.buildUnsignedTx({ approveInfo })).toMatchObject({
    encodedTx: { data: expect.stringMatching(/0{59}7a120$/) },
  })
})

it('pays no token that the user’s own node counts in another way than the server, but revokes it', async () => {
  // The node says 8 decimals where the server says 6. Either could be wrong, so no amount can be
  // trusted to mean what was typed.
  const answer = JSON.stringify({ jsonrpc: '2.0', id: 1, result: `0x${'8'.padStart(64, '0')}` })
  // Port 0 lets the system pick a free one, which can be read only once the server listens.
  const node = createServer((_, response) => void response.end(answer)).listen(0, '127.0.0.1')
  onTestFinished(() => void node.close())
  await once(node, 'listening')
  const rpc = `http://127.0.0.1:${Object(node.address()).port}`
  const known = createVaultBackground()
  const vault = createVault({
    tokens: [dollar],
    serviceCustomRpc: {
      ...known.serviceCustomRpc,
      getCustomRpcForNetwork: async () => ({ rpc, enabled: true }),
    },
  })
  const transfersInfo = [{ from, to: spender, amount: '1', tokenInfo: dollar }]
  await expect(vault.buildUnsignedTx({ transfersInfo })).rejects.toMatchObject({
    key: ETranslations.send_refused_decimals,
  })
  // A token with disputed decimals is treated as unknown, so nothing else counts by it either.
  expect(await vault.getToken(dollar.address)).toBeNull()
  // Zero is the same number of units by any decimals, so taking an allowance back needs no
  // agreement on them.
  const approveInfo = { owner: from, spender, amount: '0', tokenInfo: dollar }
  // With isMax the amount of '0' doesn't count, and this is no revocation.
  await expect(vault.buildUnsignedTx({ approveInfo: { ...approveInfo, isMax: true } })).rejects.toThrow()
  expect(await vault.buildUnsignedTx({ approveInfo })).toMatchObject({
    encodedTx: { to: dollar.address, data: expect.stringMatching(/0{64}$/) },
  })
})

it('speeds up only what was really sent, and cancels in any case', async () => {
  const encodedTx = { from, to, value: '0x1', data: '0x', nonce: 4, gas: '0x5208', gasPrice: '0x5' }
  const decodedTx = {
    ...(await createVault().buildDecodedTx({ unsignedTx: { encodedTx } })),
    encodedTxEncrypted: 'encrypted',
  }
  // Here, stored is what decrypting the kept transaction yields, while pending is the description
  // beside it. The two can be made to disagree.
  const replace = (replaceType: EReplaceTxType, stored: object, pending = decodedTx) =>
    createVault({
      servicePassword: {
        ...createVaultBackground().servicePassword,
        decryptByInstanceId: async () => JSON.stringify(stored),
      },
    }).buildReplaceEncodedTx({ decodedTx: pending, replaceType })
  const { SpeedUp, Cancel } = EReplaceTxType

  expect(await replace(SpeedUp, encodedTx)).toEqual(encodedTx)
  const mismatch = 'Speedup failed. History transaction data not matched'
  // Another recipient, another nonce or nothing at all: in each case the kept data isn't the
  // pending transaction, and speeding it up would send something else.
  for (const stored of [{ ...encodedTx, to: spender }, { ...encodedTx, nonce: 3 }, {}]) {
    await expect(replace(SpeedUp, stored)).rejects.toThrow(mismatch)
  }
  // Cancelling doesn't need the kept data. It pays 0 to the sender under the same nonce, so that
  // only one of the two can get into a block.
  expect(await replace(Cancel, {})).toEqual({ ...encodedTx, to: from, value: '0x0' })
  // A nonce of -1 means that none is known, and without it there is nothing to take the place of.
  await expect(replace(Cancel, {}, { ...decodedTx, nonce: -1 })).rejects.toThrow('nonce is missing')
})

it('knows addresses in one letter case or with the right checksum', async () => {
  const vault = createVault()
  const valid = { isValid: true, displayAddress: from, normalizedAddress: from.toLowerCase() }
  for (const text of [from, from.toLowerCase()]) expect(await vault.validateAddress(text)).toEqual(valid)
  // Besides a missing prefix, a missing digit and a name, one text differs only in the case of its
  // first capital F, which breaks the checksum of EIP-55.
  for (const text of ['', from.slice(2), from.slice(0, -1), from.replace('F', 'f'), 'name.eth']) {
    // A bad address gives an answer with empty texts and not an error, so callers have to look at
    // isValid.
    expect(await vault.validateAddress(text)).toEqual({
      isValid: false,
      displayAddress: '',
      normalizedAddress: '',
    })
  }
})
