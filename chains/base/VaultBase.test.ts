/*
 * Checks the behaviour that chains inherit from the base vault, run on a test vault. Swap and earn
 * orders go in as the server describes them and come out as asset transfers, seen from the
 * account. The other tests follow a transaction from its unsigned body to the id that a broadcast
 * gives back. The account's address is shared, while each test makes its own vaults, so a method
 * replaced on one stays there.
 */
import { expect, it } from 'vitest'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EProtocolOfExchange } from '@shared/enums/swap'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapToken } from '@shared/types/swapToken'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import { createAccount, createTestVault, createVaultBackground, networkId } from '../testing/testVault'

/**
 * An empty address makes it the network's coin, so ETH and FEE differ here only by what is passed
 * in.
 */
const token = (symbol: string, contractAddress: string): SwapToken => ({
  networkId,
  contractAddress,
  symbol,
  name: symbol,
  decimals: 18,
  isNative: !contractAddress,
  logoURI: '',
  networkLogoURI: '',
})
const { address } = createAccount()

it('shows a swap as what it takes and gives', async () => {
  const side = (amount: string, ofToken: SwapToken) => ({
    amount,
    token: ofToken,
    accountInfo: { accountId: 'hd-1--account', networkId },
  })
  // The fee in ETH is a tenth of the smallest unit at 18 decimals. It joins the 1.5 in one entry,
  // and is kept in the readable amount but dropped from the whole number of units.
  const swapInfo: SwapTxInfo = {
    protocol: EProtocolOfExchange.SWAP,
    sender: side('1.5', token('ETH', '')),
    receiver: side('3000', token('USDX', '0xusd')),
    accountAddress: address,
    receivingAddress: '0xme',
    swapBuildResData: {
      result: {
        info: { provider: 'p', providerName: 'Provider' },
        fee: {
          otherFeeInfos: [
            { token: token('ETH', ''), amount: '0.0000000000000000001' },
            { token: token('FEE', '0xfee'), amount: '2' },
          ],
        },
      },
    },
  }
  const { assetTransfer } = await createTestVault().buildInternalSwapAction({
    swapInfo,
    swapToAddress: '0xrouter',
  })
  expect(assetTransfer).toMatchObject({
    from: address,
    to: '0xrouter',
    application: { name: 'Provider', icon: '' },
    isInternalSwap: true,
    swapReceivedAddress: '0xme',
    sends: [
      { symbol: 'FEE', amount: '2' },
      { symbol: 'ETH', amount: '1.5000000000000000001' },
    ],
    receives: [{ symbol: 'USDX', amount: '3000', to: '0xme' }],
    nativeAmount: '1.5000000000000000001',
    nativeAmountValue: '1500000000000000000',
  })

  // Set only now, as the recipient falls back to the deposit's address when no `swapToAddress` is
  // given.
  swapInfo.swapBuildResData.deposit = { to: '0xbridge', amount: '1.5' }
  expect(await createTestVault().buildInternalSwapAction({ swapInfo })).toMatchObject({
    assetTransfer: { to: '0xbridge' },
  })
})

it('shows what an earn order gives back', async () => {
  const stakingInfo: StakingInfo = {
    label: EEarnLabels.Claim,
    protocol: 'Pool',
    // Whatever the server calls the coin.
    receive: { token: { ...token('FREE', ''), address: '' }, amount: '1' },
  }
  const { assetTransfer } = await createTestVault().buildInternalStakingAction({
    stakingInfo,
    accountAddress: address,
  })
  // The symbol comes from the network, not from the order's FREE, because the token is marked
  // native.
  expect(assetTransfer).toMatchObject({
    isInternalStaking: true,
    application: { name: 'Pool', icon: '' },
    sends: [],
    receives: [{ symbol: 'ETH', amount: '1', from: '', to: address }],
    nativeAmount: '0',
  })
})

it('broadcasts through the wallet, and knows an answer about its own transaction', async () => {
  const services = {
    serviceSend: { ...createVaultBackground().serviceSend, broadcastTransaction: async () => '0x1' },
  }
  const vault = createTestVault({ services })
  const signedTx = { txid: '', rawTx: '0x', encodedTx: {} }
  const sent = await vault.broadcastTransaction({ accountId: '', networkId, accountAddress: '', signedTx })
  expect(sent).toEqual({ ...signedTx, txid: '0x1' })
  expect(vault.verifyTxId({ txid: '0xA', signedTx: { ...signedTx, txid: '0xa' } })).toBe(true)
  expect(vault.verifyTxId({ txid: '0xb', signedTx: { ...signedTx, txid: '0xa' } })).toBe(false)
  // An empty answer fails even where the signed transaction has no id to compare; any other answer
  // would pass there.
  expect(vault.verifyTxId({ txid: '', signedTx })).toBe(false)
})

it('builds around the body that a dapp brings', async () => {
  const vault = createTestVault({ services: createVaultBackground() })
  const encodedTx = { to: '0x1' }
  // Without a previous nonce, `updateUnsignedTx` isn't reached. `toEqual` overlooks the keys that
  // are undefined.
  expect(await vault.buildUnsignedTx({ encodedTx })).toEqual({ encodedTx })
  vault.updateUnsignedTx = async ({ unsignedTx, nonceInfo }) => ({ ...unsignedTx, nonce: nonceInfo?.nonce })
  // Zero counts as a previous nonce, since only undefined skips the step: 0 + 1 gives 1.
  expect(await vault.buildUnsignedTx({ encodedTx, prevNonce: 0 })).toEqual({ encodedTx, nonce: 1 })
})
