import type { BackgroundApi } from '@background/api/BackgroundApi'
import { askInTime } from '@chains/base/nodes/askInTime'
import type { VaultBase } from '@chains/base/VaultBase'
import { isPerpDollarAt } from '@shared/perps/findPerpMove'
import { tryOrder } from '../../send/preparation/tryOrder'

/** Whether somebody may well be paid although a trial shows that nothing arrives there. */
export async function hidesPayout({
  backgroundApi,
  vault,
  recipient,
  receiver,
}: {
  backgroundApi: BackgroundApi
  vault: VaultBase
  /** The receiver's address in the chain's own form. */
  recipient: string
  /** Who gets what. The coin has no address. */
  receiver: { token: string; owner: string }
}): Promise<boolean> {
  const { accountId, networkId } = vault
  const { token, owner } = receiver
  /** Some contracts pass coins on at once, as exchanges do. Others keep what a mere payment brings them. */
  const passesCoinsOn = async () => {
    if (!(await askInTime(() => vault.checkIsContract(owner)))) return false
    const encodedTx = { to: owner, value: '0x1' }
    const tried = await tryOrder({ backgroundApi, accountId, networkId, encodedTx, bought: receiver })
    return !tried?.received
  }
  // The exchange for perpetuals is paid later.
  return isPerpDollarAt(recipient, { networkId, contract: token }) || (!token && (await passesCoinsOn()))
}
