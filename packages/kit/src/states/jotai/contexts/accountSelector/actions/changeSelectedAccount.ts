import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { readSelectedAccount, type Slot } from './readSlots'
import { updateSelectedAccount } from './updateSelectedAccount'

/** An address type belongs to its network, and accounts that stand by themselves have only one. */
async function chooseDeriveType({
  previous,
  next,
}: {
  previous: SelectedAccount
  next: SelectedAccount
}): Promise<string> {
  const { networkId, walletId } = next
  if (accountHelpers.isOthersWallet({ walletId })) return 'default'
  const mayStay = networkId === previous.networkId && !accountHelpers.isOthersWallet(previous)
  if (mayStay && previous.deriveType) return previous.deriveType
  const preferred = networkId
    ? await backgroundApiProxy.serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })
    : undefined
  return preferred ?? 'default'
}

/** Changes parts of a slot's choice, with the address type that then fits. */
export async function changeSelectedAccount(
  get: Getter,
  set: Setter,
  { num, change }: Slot & { change: Partial<SelectedAccount> },
): Promise<void> {
  const previous = readSelectedAccount(get, { num })
  const deriveType = await chooseDeriveType({ previous, next: { ...previous, ...change } })
  // Somebody else changed the slot meanwhile.
  if (readSelectedAccount(get, { num }) !== previous) return changeSelectedAccount(get, set, { num, change })
  await updateSelectedAccount(get, set, { num, builder: () => ({ ...previous, ...change, deriveType }) })
}
