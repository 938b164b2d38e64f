/*
 * Puts the parts of a history row together: avatar, title with marks, description, date, fee and
 * change. It sorts the props and hands each part its share, and what is left goes to ListItem. The
 * same component serves as a list row and as a table row: tableLayout adds the date and the fee
 * and turns the parts into columns of equal width.
 */
import type { ReactNode } from 'react'
import { SizableText, YStack } from '@components/index'
import type { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import type { ESendingState } from '@shared/enums/sendingState'
import { formatDate } from '@shared/helpers/formatDate'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import { ListItem, type ListItemProps } from '../../ListItem/ListItem'
import type { TxActionAvatar } from './TxActionAvatar'
import { TxActionCommonAvatar } from './TxActionCommonAvatar'
import { TxActionCommonChange } from './TxActionCommonChange'
import { TxActionCommonChangeDescription } from './TxActionCommonChangeDescription'
import { TxActionCommonDescription, type TxActionDescription } from './TxActionCommonDescription'
import { TxActionCommonFee } from './TxActionCommonFee'
import { TxActionCommonTitle } from './TxActionCommonTitle'

/**
 * Title and children are taken out of the ListItem props because the row has a title of its own
 * and builds its children itself.
 */
export type TxActionListRowProps = Omit<ListItemProps, 'title' | 'children'> & {
  avatar: TxActionAvatar
  title: string
  status?: EDecodedTxStatus
  sending?: ESendingState
  isReplaced?: boolean
  payout?: SwapTxInfo['payout']
  description?: TxActionDescription
  change?: string
  changeDescription?: ReactNode
  /**
   * Shown with tableLayout only, where a missing fee appears as a dash.
   */
  fee?: string
  feeFiatValue?: string
  feeSymbol?: string
  /** The code of that of the fee's value; the user's own when missing. */
  currency?: string
  /** Milliseconds. */
  timestamp?: number
  tableLayout?: boolean
  showIcon?: boolean
  hideFeeInfo?: boolean
  hideValue?: boolean
  replaceType?: EReplaceTxType
  networkId?: string
  networkLogoURI?: string
  /**
   * Adds a risk mark to the title once it is above TX_RISKY_LEVEL_SPAM.
   */
  riskyLevel?: number
}

/** The row of every kind of action: what happened and with whom, and at the end what it changed. */
export function TxActionCommonListView(props: TxActionListRowProps) {
  // The props are split in steps, and whatever no step takes out ends up in row and is spread onto
  // ListItem. A new prop meant for a part of the row has to be taken out here, or it reaches
  // ListItem instead.
  const {
    avatar,
    title,
    status,
    sending,
    isReplaced,
    payout,
    description,
    change,
    changeDescription,
    replaceType,
    riskyLevel,
    ...others
  } = props
  const { fee, feeFiatValue, feeSymbol, currency, hideFeeInfo, timestamp, ...place } = others
  const { networkId, networkLogoURI, ...looks } = place
  // Unlike the other switches, the icon is on unless it is turned off.
  const { tableLayout = false, showIcon = true, hideValue, ...row } = looks
  // With a basis of 0 the columns share the width regardless of their content, so they line up
  // from one row to the next. In a list it is undefined, and spreading that changes nothing.
  const column = tableLayout ? ({ flexGrow: 1, flexBasis: 0 } as const) : undefined
  // Only a row that can be pressed is announced as a button. The role comes before the spread, so
  // a caller's own role wins.
  return (
    <ListItem role={row.onPress ? 'button' : undefined} $xs={{ flexWrap: 'wrap' }} {...row}>
      {showIcon && (
        <TxActionCommonAvatar avatar={avatar} networkId={networkId} networkLogoURI={networkLogoURI} />
      )}
      {/* Room for the long words of some languages: a long amount beside them goes on in a second line. */}
      <YStack flex={1} minWidth={108} $xs={{ minWidth: 0 }} {...column}>
        <TxActionCommonTitle
          {...{ title, tableLayout, replaceType, status, sending, isReplaced, payout, riskyLevel }}
        />
        <TxActionCommonDescription networkId={networkId} description={description} />
      </YStack>
      {tableLayout && timestamp && (
        <SizableText size="$bodyMd" color="$textSubdued" {...column}>
          {formatDate(timestamp, { hideSeconds: true })}
        </SizableText>
      )}
      <TxActionCommonFee {...{ fee, feeFiatValue, feeSymbol, currency, tableLayout, hideFeeInfo }} />
      <YStack
        alignItems="flex-end"
        maxWidth="52%"
        flexShrink={1}
        $xs={{ flexBasis: '100%', maxWidth: '100%' }}
        {...column}
      >
        <TxActionCommonChange {...{ change, status, replaceType, tableLayout, hideValue }} />
        <TxActionCommonChangeDescription changeDescription={changeDescription} />
      </YStack>
    </ListItem>
  )
}
