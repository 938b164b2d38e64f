/*
 * Wraps BasicPopover with a small info button as its trigger and a padded text as its content. It
 * passes no open state, so each tooltip holds its own.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { IconButton } from '../button/IconButton'
import { SizableText } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'
import type { SizeToken } from '../style/sizeTokens'
import { BasicPopover, type PopoverProps } from './BasicPopover'

/**
 * With renderContent given, tooltip isn't shown; null or undefined falls back to it.
 */
type PopoverTooltipProps = Partial<Pick<PopoverProps, 'title' | 'placement' | 'renderContent'>> & {
  tooltip?: ReactNode
  iconSize?: SizeToken
}

/** An info icon that explains what it stands beside. */
export function PopoverTooltip({
  tooltip,
  title,
  placement = 'bottom',
  iconSize = '$4',
  renderContent,
}: PopoverTooltipProps) {
  // Names the icon button when there is no title. An empty title counts as none here, so the
  // button keeps a name.
  const intl = useIntl()
  return (
    <BasicPopover
      title={title}
      placement={placement}
      renderTrigger={
        <IconButton
          icon="InfoCircleOutline"
          title={title || intl.formatMessage({ id: ETranslations.global_info })}
          variant="tertiary"
          size="small"
          iconSize={iconSize}
          iconColor="$iconSubdued"
        />
      }
      renderContent={
        renderContent ?? (
          <YStack p="$5">
            <SizableText size="$bodyLg">{tooltip}</SizableText>
          </YStack>
        )
      }
    />
  )
}
