import type { ReactElement } from 'react'
import {
  MatchSizeableText,
  SizableText,
  YStack,
  type SizableTextProps,
  type StackProps,
  type TextMatch,
} from '@components/index'

export type ListItemTextProps = Omit<StackProps, 'children'> & {
  primary?: string | ReactElement
  secondary?: string | ReactElement
  align?: 'left' | 'center' | 'right'
  primaryTextProps?: SizableTextProps
  secondaryTextProps?: SizableTextProps
  /** Where a search has hit the text. */
  primaryMatch?: TextMatch
  secondaryMatch?: TextMatch
}

const sides = { left: 'flex-start', center: 'center', right: 'flex-end' } as const

type LineProps = { text?: string | ReactElement; match?: TextMatch; textProps: SizableTextProps }

function Line({ text, match, textProps }: LineProps) {
  if (!text) return null
  if (typeof text !== 'string') return text
  return match ? (
    <MatchSizeableText {...textProps} match={match}>
      {text}
    </MatchSizeableText>
  ) : (
    <SizableText {...textProps}>{text}</SizableText>
  )
}

export function ListItemText(props: ListItemTextProps) {
  const { primary, secondary, align = 'left', primaryMatch, secondaryMatch, ...others } = props
  const { primaryTextProps, secondaryTextProps, ...settings } = others
  return (
    <YStack alignItems={sides[align]} minWidth={0} {...settings}>
      <Line
        text={primary}
        match={primaryMatch}
        textProps={{ size: '$bodyLgMedium', textAlign: align, ...primaryTextProps }}
      />
      <Line
        text={secondary}
        match={secondaryMatch}
        textProps={{ size: '$bodyMd', color: '$textSubdued', textAlign: align, ...secondaryTextProps }}
      />
    </YStack>
  )
}
