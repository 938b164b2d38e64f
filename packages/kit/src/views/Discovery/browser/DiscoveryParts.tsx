/*
 * Draws a row with a switch between browsing and earning, and the caller's children at its end.
 * The switch keeps no choice of its own: it shows the part it is given, and a press navigates to
 * the Discovery tab with the chosen part as defaultTab. A flag shared by all instances tells the
 * one that mounts next that it should take the focus.
 */
import { useEffect, useRef, type ReactNode } from 'react'
import type { View } from 'react-native'
import { useIntl } from 'react-intl'
import { SegmentControl } from '@components/index'
import { HeaderRow } from '@kit/components/TabPageHeader/HeaderRow'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { ERootRoutes, ETabDiscoveryRoutes, ETabRoutes } from '@shared/routes'

/**
 * Each id serves as the segment's value, as the message id of its label and as the defaultTab in
 * the route.
 */
const parts = [ETranslations.global_browser, ETranslations.global_earn] as const

/** Each part brings a switch of its own: the focus goes on in the next one's. */
let isSwitching = false

type DiscoveryPartsProps = {
  part: (typeof parts)[number]
  /** At the end of the line. */
  children: ReactNode
}

/** On phones the browser's tab has room for earning, too. */
export function DiscoveryParts({ part, children }: DiscoveryPartsProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const choice = useRef<View>(null)
  // Runs on mount only. The flag is cleared even where no focus was moved, or a later mount
  // without a press on the switch would take the focus from elsewhere.
  useEffect(() => {
    const group = choice.current
    if (isSwitching && group instanceof HTMLElement)
      group.querySelector<HTMLElement>('[aria-checked="true"]')?.focus({ preventScroll: true })
    isSwitching = false
  }, [])
  const open = (defaultTab: ETranslations) => {
    // A press on the part that is already shown leaves the flag false, so no later mount takes it
    // for a switch.
    isSwitching = defaultTab !== part
    navigation.navigate(ERootRoutes.Main, {
      screen: ETabRoutes.Discovery,
      params: { screen: ETabDiscoveryRoutes.TabDiscovery, params: { defaultTab } },
    })
  }
  return (
    <HeaderRow $xs={{ flexWrap: 'wrap', py: '$2' }} testID="discovery-parts">
      <SegmentControl
        ref={choice}
        aria-label={formatMessage({ id: ETranslations.global_browser })}
        alignSelf="center"
        flexShrink={0}
        value={part}
        onChange={open}
        options={parts.map((value) => ({ value, label: formatMessage({ id: value }) }))}
        segmentControlItemStyleProps={{ px: '$2' }}
      />
      {children}
    </HeaderRow>
  )
}
