import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RevokeStep } from './createRevokeRun'
import { ERevokeTxStatus } from './ERevokeTxStatus'
import type { Revocation } from './readRevocation'

const { serviceApproval, serviceJournal } = backgroundApiProxy

/** Some tokens keep an approval without failing. */
async function checkIsKept({
  accountId,
  networkId,
  tokenAddress,
  owner,
  spender,
}: Revocation): Promise<boolean> {
  const approval = { accountId, networkId, tokenAddress, owner, spender }
  for (let tries = 3; tries > 0; tries -= 1) {
    if ((await serviceApproval.fetchAllowance(approval)) === '0') return false
    // Another node may learn of the newest block a moment later.
    await wait(2000)
  }
  return true
}

/** What the chain says has become of a revocation that was sent. Nothing while it says nothing; fails if it can't be asked. */
export async function findRevoked(revocation: Revocation): Promise<RevokeStep | undefined> {
  const { accountId, networkId, uuid } = revocation
  const state = await serviceJournal.getPaymentState({ accountId, networkId, uuid })
  if (state === 'waiting') return undefined
  if (state === 'failed') return { status: ERevokeTxStatus.Failed }
  if (!(await checkIsKept(revocation))) return { status: ERevokeTxStatus.Succeeded }
  // The device was locked until the payment was forgotten, as all are that ended long ago.
  if (!state) return { status: ERevokeTxStatus.Failed }
  const reason = appLocale.intl.formatMessage({ id: ETranslations.wallet_approval_revoke_refused })
  return { status: ERevokeTxStatus.Failed, reason }
}
