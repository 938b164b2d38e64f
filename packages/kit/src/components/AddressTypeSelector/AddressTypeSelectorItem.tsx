/*
 * Draws one row of the type list, with the label, the shortened address or the offer to create
 * one, and the holding at the end. The row keeps no state: the list decides through `isActive`,
 * `isCreating` and `press` what it shows and what pressing it does.
 */
import { useIntl } from 'react-intl'
import { Icon, Spinner, Stack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DerivedAccount } from '@shared/types/derivedAccount'
import { AddressTypeHolding, type FetchHolding } from './AddressTypeHolding'
import { toAddressTypeLabel } from './toAddressTypeLabel'

type AddressTypeSelectorItemProps = {
  data: DerivedAccount
  isActive: boolean
  /** This one is being created. */
  isCreating: boolean
  disabled: boolean
  fetchHolding?: FetchHolding
  onPress: () => unknown
}

/** An address of one type, or the offer to create it. */
export function AddressTypeSelectorItem({
  data: { deriveInfo, account },
  isActive,
  isCreating,
  fetchHolding,
  ...press
}: AddressTypeSelectorItemProps) {
  const intl = useIntl()
  const address = account?.addressDetail.displayAddress
  // The mark in front is picked in order: a spinner during creation, then for an account a check
  // if active and otherwise nothing, and a plus where there is no account. Its box has a fixed
  // size, so the titles stay aligned even without a mark. The holding needs both an account and
  // `fetchHolding`.
  return (
    <ListItem
      role="radio"
      aria-checked={isActive}
      title={toAddressTypeLabel(deriveInfo, intl)}
      subtitle={
        address
          ? accountHelpers.shortenAddress({ address })
          : intl.formatMessage({ id: ETranslations.global_create_address })
      }
      childrenBefore={
        <Stack width="$5" height="$5" alignItems="center" justifyContent="center">
          {isCreating ? (
            <Spinner />
          ) : account ? (
            isActive && <Icon name="CheckmarkSolid" size="$5" color="$iconActive" />
          ) : (
            <Icon name="PlusLargeOutline" size="$5" color="$iconSubdued" />
          )}
        </Stack>
      }
      {...press}
    >
      {account && fetchHolding && <AddressTypeHolding accountId={account.id} fetchHolding={fetchHolding} />}
    </ListItem>
  )
}
