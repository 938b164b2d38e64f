/*
 * Gives back the recovery phrase of an HD wallet or of an imported TON account. Both ways run
 * alike: check the kind of id, prompt for the password, load the stored credential, decrypt it
 * with that password, and encode the phrase again before it leaves, so that no caller gets it in
 * plain text.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encodeSensitiveTextAsync } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { ExplainedReason } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'

type RevealedMnemonic = { mnemonic: EncodedSensitiveText }

export async function getHDAccountMnemonic({
  backgroundApi: { localDb, servicePassword },
  walletId,
  reason = EReasonForNeedPassword.CreateOrRemoveWallet,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  reason?: ExplainedReason
}): Promise<RevealedMnemonic> {
  // Checked before the prompt, so that nobody is asked for a password in vain.
  if (!accountHelpers.isHdWallet({ walletId })) {
    throw new KelvraLocalError('getHDAccountMnemonic ERROR: Not a HD account')
  }
  const { password } = await servicePassword.promptPasswordVerifyByWallet({
    walletId,
    reason,
    hardwareCallContext: EHardwareCallContext.BACKGROUND_TASK,
  })
  const { credential } = await localDb.getCredential(walletId)
  // Loaded only when a phrase is revealed, which keeps the crypto code out of the start.
  const { mnemonicFromEntropy } = await import('@secret/phrasesAndKeys')
  return encode(await mnemonicFromEntropy(credential, password))
}

export async function getTonImportedAccountMnemonic({
  backgroundApi: { localDb, servicePassword },
  accountId,
}: {
  backgroundApi: BackgroundApi
  accountId: string
}): Promise<RevealedMnemonic> {
  if (!accountHelpers.isImportedAccount({ accountId })) {
    throw new KelvraLocalError('getTonImportedAccountMnemonic ERROR: Not a Ton Imported account')
  }
  const reason = EReasonForNeedPassword.RevealSecret
  const { password } = await servicePassword.promptPasswordVerifyByAccount({ accountId, reason })
  // The phrase has a credential id of its own, built from the account id, so it is stored apart
  // from the account's credential.
  const id = accountHelpers.buildTonMnemonicCredentialId({ accountId })
  const { credential } = await localDb.getCredential(id)
  const { tonMnemonicFromEntropy } = await import('@secret/phrasesAndKeys')
  return encode(await tonMnemonicFromEntropy(credential, password))
}

/**
 * Defined below its callers, which works because they run only after the module has loaded.
 */
const encode = async (text: string): Promise<RevealedMnemonic> => ({
  mnemonic: await encodeSensitiveTextAsync({ text }),
})
