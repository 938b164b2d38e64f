/*
 * Shows the outcome of the migration from the summary in the route's parameters: how many wallets
 * and accounts there are, and what couldn't be moved and why. Items that weren't moved are grouped
 * by kind under translated titles. The close button, the footer button and the page's own closing
 * share one function, which goes to the main screen and does so only once.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import {
  DescriptionList,
  Icon,
  NavCloseButton,
  Page,
  rootNavigationRef,
  SizableText,
  YStack,
} from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Section } from '@kit/components/Section/Section'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { ERootRoutes, type EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'
import type { V4MigrationKind, V4NotMoved } from '@shared/types/v4Migration'
import { V4MigrationLogCopyHeaderRight } from '../components/V4MigrationLogCopy'
import { V4MigrationModalPage } from '../components/V4MigrationModalPage'
import { EModalExitPreventMode } from '../hooks/useV4MigrationExitPrevent'

/**
 * The order here is the order of the groups on the page. The `Record` type makes the compiler
 * demand a title for each kind, without which `groupByKind` would drop the items of that kind.
 */
const kinds: Record<V4MigrationKind, ETranslations> = {
  wallet: ETranslations.vudad_import_wallets,
  account: ETranslations.global_accounts,
  addressBook: ETranslations.address_book_title,
  history: ETranslations.global_history,
  bookmarks: ETranslations.explore_bookmarks,
  settings: ETranslations.global_settings,
  biometrics: ETranslations.global_biometric,
  tokens: ETranslations.settings_cache_custom_tokens,
}

/**
 * Walks the kinds and not the items, so the order doesn't depend on the summary. Two accounts and
 * one wallet give a wallet group with one item, then an account group with two, and the empty
 * kinds fall away.
 */
const groupByKind = (notMoved: V4NotMoved[]) =>
  Object.entries(kinds)
    .map(([kind, title]) => ({ title, items: notMoved.filter((item) => item.kind === kind) }))
    .filter(({ items }) => items.length > 0)

/** Says what is here now and what isn't. Whatever closes it leads to the wallets: what lies beneath has had its time. */
export default function V4MigrationDone() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<OnboardingPagesParamList, EOnboardingPages.V4MigrationDone>()
  const { wallets, accounts, notMoved, hasOldSecrets } = params.summary
  // `as const` keeps each row a pair of title and number. As a plain array, each entry would have
  // the type of either.
  const counts = [
    [ETranslations.vudad_import_wallets, wallets],
    [ETranslations.global_accounts, accounts],
  ] as const
  // A single item that wasn't moved is enough to change the icon, the heading and the layout, and
  // to show the list of what is missing. Old secrets that remain don't count here: they only add a
  // note at the end.
  const isComplete = notMoved.length === 0
  // A ref and not state, as a second call can come before a new render and must already see the
  // change.
  const isLeft = useRef(false)
  // Pressing a button can lead here twice, as the page's `onClose` calls this too once the page
  // goes.
  const showHome = () => {
    // The page is gone a little later. A second time would close what the user has opened by then.
    if (isLeft.current || !rootNavigationRef.isReady()) return
    // Set only after the navigation was found ready, so a press that came too early can be
    // repeated.
    isLeft.current = true
    // `pop` goes back to the main screen that is already there and takes the migration pages off
    // the stack, where otherwise a new one could be put on top of them.
    rootNavigationRef.navigate(ERootRoutes.Main, undefined, { pop: true })
  }
  // No exit rule applies, since nothing is being moved any more. In the list, an item without a
  // name has its reason as the title, and its subtitle stays empty so that the reason isn't shown
  // twice.
  return (
    <V4MigrationModalPage exitPreventMode={EModalExitPreventMode.disabled} onClose={showHome}>
      <Page.Header
        title=""
        headerLeft={() => <NavCloseButton onPress={showHome} />}
        headerRight={V4MigrationLogCopyHeaderRight}
      />
      <Page.Body pb="$5" justifyContent={isComplete ? 'center' : undefined}>
        <YStack px="$5" py="$4" gap="$5" alignItems="center">
          <Icon
            name={isComplete ? 'CheckRadioSolid' : 'ErrorOutline'}
            size="$16"
            color={isComplete ? '$iconSuccess' : '$iconCaution'}
          />
          <SizableText role="heading" aria-level={1} size="$heading2xl" textAlign="center">
            {formatMessage({
              id: isComplete ? ETranslations.vudad_import_done : ETranslations.vudad_import_missing,
            })}
          </SizableText>
          <DescriptionList alignSelf="stretch">
            {counts.map(([id, count]) => (
              <DescriptionList.Item key={id}>
                <DescriptionList.Item.Key size="$bodyLg">{formatMessage({ id })}</DescriptionList.Item.Key>
                <DescriptionList.Item.Value textProps={{ size: '$bodyLgMedium' }}>
                  {groupDigits(String(count))}
                </DescriptionList.Item.Value>
              </DescriptionList.Item>
            ))}
          </DescriptionList>
        </YStack>
        {!isComplete && (
          <Section
            title={formatMessage({ id: ETranslations.v4_migration_not_moved })}
            titleProps={{ px: '$5' }}
          >
            <SizableText color="$textSubdued" px="$5" pb="$2">
              {formatMessage({ id: ETranslations.v4_migration_not_moved_desc })}
            </SizableText>
            {groupByKind(notMoved).map(({ title, items }) => (
              <Section key={title} title={formatMessage({ id: title })} titleProps={{ px: '$5' }}>
                {items.map(({ name, reason }, index) => (
                  // Names repeat, and the list never changes.
                  <ListItem
                    key={index}
                    title={name || getErrorText(reason)}
                    subtitle={name && getErrorText(reason)}
                  />
                ))}
              </Section>
            ))}
          </Section>
        )}
        {hasOldSecrets && (
          <SizableText color="$textSubdued" px="$5" pt="$5">
            {formatMessage({ id: ETranslations.v4_migration_old_secrets })}
          </SizableText>
        )}
      </Page.Body>
      <Page.Footer onConfirmText={formatMessage({ id: ETranslations.global_done })} onConfirm={showHome} />
    </V4MigrationModalPage>
  )
}
