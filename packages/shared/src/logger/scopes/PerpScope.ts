/*
 * Records perpetual trading: orders and deposits here, calls to the exchange through the scene
 * taken from HyperLiquidScene. Orders and deposits go to both the server and the local log,
 * whereas the exchange calls stay local. Nested input is reshaped before it is returned, so the
 * records have fields that can be read directly.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer, pickFields } from '../base'
import { HyperLiquidScene } from './HyperLiquidScene'

class CommonScene extends BaseScene {
  /**
   * The builder's two fields are taken out of the order and put back as one nested object: address
   * "0xab" and fee 10 give builder { b: "0xab", f: 10 }. The other fields are picked by name, so a
   * field added to the parameter type is not recorded until it is named in the list too.
   */
  @LogToServer() @LogToLocal() placeOrder({
    builderAddress,
    builderFee,
    ...order
  }: {
    userAddress: string
    chainId: unknown
    builderAddress: string
    builderFee: number
    grouping: string
    orders: readonly unknown[]
    nonce: unknown
    errorMessage: string
  }) {
    return {
      ...pickFields(order, 'userAddress', 'chainId', 'grouping', 'orders', 'nonce', 'errorMessage'),
      builder: { b: builderAddress, f: builderFee },
    }
  }
}

type DepositToken = {
  symbol?: string
  contractAddress?: string
  networkId?: string
  decimals?: number
  logoURI?: string
  name?: string
  isNative?: boolean
  price?: string | number
  fiatValue?: string | number
  balanceParsed?: string
}

class PerpDepositScene extends BaseScene {
  /**
   * Spreads the deposit and then adds the token's fields at the top level under a "token" prefix,
   * so symbol "USDC" is found as tokenSymbol. The token object also remains whole, as token and as
   * tokenInfo. Without a token the added fields are present but undefined. A new field of
   * DepositToken shows up in the nested copies by itself, but needs a line here to appear flat.
   */
  @LogToServer() @LogToLocal() perpDepositInitiate(deposit: {
    userAddress: string
    receiverAddress: string
    token?: DepositToken
    amount: string
    toAmount: string
    status: string
    txId?: string
    errorMessage?: string
  }) {
    const { token } = deposit
    return {
      ...deposit,
      tokenInfo: token,
      tokenSymbol: token?.symbol,
      tokenAddress: token?.contractAddress,
      tokenNetworkId: token?.networkId,
      tokenDecimals: token?.decimals,
      tokenLogoURI: token?.logoURI,
      tokenName: token?.name,
      tokenIsNative: token?.isNative,
      tokenPrice: token?.price,
      tokenFiatValue: token?.fiatValue,
      tokenBalanceParsed: token?.balanceParsed,
    }
  }

  @LogToServer() @LogToLocal() perpUserSelectDepositToken(event: object) {
    return event
  }
}

export class PerpScope extends BaseScope {
  readonly scopeName = EScopeName.perp
  readonly common = this.createScene('common', CommonScene)
  readonly hyperliquid = this.createScene('hyperliquid', HyperLiquidScene)
  readonly deposit = this.createScene('deposit', PerpDepositScene)
}
