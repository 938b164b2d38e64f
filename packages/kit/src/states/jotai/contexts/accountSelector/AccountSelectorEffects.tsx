import { memo } from 'react'
import { useActiveAccountReload } from './effects/useActiveAccountReload'
import { useAutoSelectAccount } from './effects/useAutoSelectAccount'
import { useAutoSelectDeriveType } from './effects/useAutoSelectDeriveType'
import { useAutoSelectNetwork } from './effects/useAutoSelectNetwork'
import { useExternalAccountActivate } from './effects/useExternalAccountActivate'

/** Sees to it that a slot always points at something that can be used. */
export const AccountSelectorEffects = memo(function AccountSelectorEffects({ num }: { num: number }) {
  useActiveAccountReload({ num })
  useAutoSelectAccount({ num })
  useAutoSelectNetwork({ num })
  useAutoSelectDeriveType({ num })
  useExternalAccountActivate({ num })
  return null
})
