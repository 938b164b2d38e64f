/*
 * Registers an account with a provider in one run: it looks up the address, gets a message from
 * the server, has it signed in a modal and sends signature and message back. Each step needs the
 * answer of the one before, so a failure in any of them rejects the whole call. The hook hands out
 * one function of the module, so its identity stays the same between renders.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { autoFixPersonalSignMessage } from '@shared/helpers/autoFixPersonalSignMessage'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

type SignRequest = {
  accountId: string
  networkId: string
  provider: string
  symbol: string
  /** Who is shown to ask. */
  request: { origin: string; scope: string }
}

async function signForProvider({ accountId, networkId, provider, symbol, request }: SignRequest) {
  // Stops before anything is asked of the background.
  if (!provider || !symbol) throw new KelvraLocalError('provider and symbol is required')
  const { serviceAccount, serviceDApp, serviceStaking } = backgroundApiProxy
  const { address: accountAddress } = await serviceAccount.getAccount({ accountId, networkId })
  // Shared by both server calls, so the signature is checked for the same product and address the
  // message was built for.
  const product = { networkId, provider, symbol, accountAddress }
  const { message } = await serviceStaking.buildRegisterSignMessageData(product)
  // Only the text to be signed is adjusted and turned into hex; `message` itself stays as it came,
  // for the check at the end.
  const hex = `0x${bytesHelpers.textToHex(autoFixPersonalSignMessage({ message }))}`
  const signature = await serviceDApp.openSignMessageModal({
    accountId,
    networkId,
    request: { ...request, data: { method: 'personal_sign' } },
    unsignedMessage: {
      type: EMessageTypesEth.PERSONAL_SIGN,
      message: hex,
      payload: [hex, accountAddress],
    },
    walletInternalSign: true,
  })
  // The server compares it with what it has sent.
  return serviceStaking.verifyRegisterSignMessage({ ...product, signature, message })
}

/** Makes an account known to a provider, which asks for a signature. Gives the server's answer. */
export const useEarnSignMessage = () => signForProvider
