/*
 * Gathers what the page for signing and verifying needs at its start: the accounts to sign with,
 * the networks to verify on, and the account to preselect. The three background requests run side
 * by side, so a failure of one fails the whole load.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { SignAccount } from '@background/services/signAndVerify/SignAccount'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ModalSignAndVerifyParamList, EModalSignAndVerifyRoutes } from '@shared/routes'

type Params = ModalSignAndVerifyParamList[EModalSignAndVerifyRoutes.SignAndVerifyMessage]

/** On the chosen chain, with the address type that is in use there. */
export function findFirstChoice({
  signers,
  networkId,
  deriveType = 'default',
}: {
  signers: readonly SignAccount[]
  networkId: string
  deriveType?: string
}): SignAccount | undefined {
  const impl = networkHelpers.getNetworkImpl({ networkId })
  const ofChain = signers.filter(({ network }) => network.impl === impl)
  // Falls back in steps: the asked address type on this chain, then the chain's first account,
  // then the first account of all. Only an empty list gives undefined.
  return ofChain.find((signer) => signer.deriveType === deriveType) ?? ofChain[0] ?? signers[0]
}

export async function loadSigners(params: Params) {
  const { networkId } = params
  const { serviceInternalSignAndVerify, serviceNetwork } = backgroundApiProxy
  const [signers, verifyNetworks, deriveType] = await Promise.all([
    serviceInternalSignAndVerify.getSignAccounts(params),
    serviceInternalSignAndVerify.getVerifyNetworks(),
    serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId }),
  ])
  return { signers, verifyNetworks, firstChoice: findFirstChoice({ signers, networkId, deriveType }) }
}
