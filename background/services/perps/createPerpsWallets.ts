import type { AbstractViemLocalAccount, AbstractEthersV6Signer } from '@nktkas/hyperliquid/signing'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { HyperLiquidAgentCredential } from '@secret/index'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { toHex } from './toHex'

/** What the account itself has signed, as opposed to an agent. */
type PerpsUserSignature = {
  value: Record<string, unknown>
  signatureHex: string
  signerAddress: string
}

export type KelvraPerpsWallet = AbstractViemLocalAccount & {
  /** The last one, given out once. */
  getTempSignatureAndClear: () => PerpsUserSignature | undefined
}

/** Signs for the exchange with the account's own key: the user may be asked, or has to press a device's button. */
export async function getKelvraWallet({
  backgroundApi: { serviceAccount, serviceSend },
  userAccountId: accountId,
}: {
  backgroundApi: BackgroundApi
  userAccountId: string
}): Promise<KelvraPerpsWallet> {
  const account = { accountId, networkId: PERPS_NETWORK_ID }
  const signerAddress = (await serviceAccount.getAccount(account)).address.toLowerCase()
  let last: PerpsUserSignature | undefined
  return {
    address: toHex(signerAddress),
    async signTypedData(typedData) {
      last = undefined
      const unsignedMessage = { type: EMessageTypesEth.TYPED_DATA_V4, message: JSON.stringify(typedData) }
      const signatureHex = await serviceSend.signMessage({ ...account, unsignedMessage })
      last = { value: typedData.message, signatureHex, signerAddress }
      return toHex(signatureHex)
    },
    getTempSignatureAndClear() {
      const given = last
      last = undefined
      return given
    },
  }
}

/** Signs orders by itself, with a key that may do nothing else. */
export async function getProxyWallet({
  agentCredential: { privateKey },
}: {
  agentCredential: HyperLiquidAgentCredential
}): Promise<{ wallet: AbstractEthersV6Signer; address: string }> {
  const { Wallet } = await import('ethers')
  const wallet = new Wallet(toHex(privateKey))
  return { wallet, address: wallet.address.toLowerCase() }
}
