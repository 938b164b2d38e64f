/*
 * Draws one cell of a grid: a title with an optional info popover, and below it a value with an
 * optional link button. A cell takes half the width, or a third on wide screens, and relies on a
 * wrapping parent such as FactsSection to form rows.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import {
  IconButton,
  InteractiveIcon,
  Popover,
  SizableText,
  XStack,
  YStack,
  type StackProps,
} from '@components/index'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The remaining stack props are spread after the cell's defaults, so a caller's width or pt wins
 * over them.
 */
type GridItemProps = Omit<StackProps, 'children'> & {
  title: string
  /**
   * A plain string gets the standard value style and may break anywhere, which keeps long unbroken
   * text inside the cell. Other nodes are drawn as given.
   */
  children: ReactNode
  tooltip?: string
  /**
   * Opened through openUrlExternal; when empty or missing, the button is left out.
   */
  link?: string
}

/** One fact, in a grid of several. */
export function GridItem({ title, children, tooltip, link, ...settings }: GridItemProps) {
  const { formatMessage } = useIntl()
  return (
    <YStack width="50%" pr="$3" pt="$5" gap="$1" $gtMd={{ width: '33.33%' }} {...settings}>
      <XStack alignItems="center" gap="$1">
        <SizableText size="$bodyMd" color="$textSubdued">
          {title}
        </SizableText>
        {tooltip && (
          <Popover
            title={title}
            placement="top"
            renderTrigger={
              <IconButton
                icon="InfoCircleOutline"
                title={formatMessage({ id: ETranslations.global_info })}
                variant="tertiary"
                size="small"
              />
            }
            renderContent={
              <SizableText size="$bodyLg" p="$5">
                {tooltip}
              </SizableText>
            }
          />
        )}
      </XStack>
      <XStack alignItems="center" gap="$1">
        {typeof children === 'string' ? (
          <SizableText size="$bodyLgMedium" overflowWrap="anywhere" fontVariant="tabular-nums">
            {children}
          </SizableText>
        ) : (
          children
        )}
        {link && (
          <InteractiveIcon
            icon="OpenOutline"
            size="$4"
            title={formatMessage({ id: ETranslations.global_more_links })}
            onPress={() => openUrlExternal(link)}
          />
        )}
      </XStack>
    </YStack>
  )
}
