/*
 * Flattens the groups of a select into one windowed list of headings and rows, and brings the
 * starting row into view and focus once there is one. That row is the list's single tab stop; key
 * presses go to `moveFocus`, which is told to look for radios.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import type { View } from 'react-native'
import { moveFocus } from '../form/moveFocus'
import { WindowedRows, type WindowedRowsHandle } from '../list/WindowedRows'
import { hostElementOf } from '../overlay/hostElementOf'
import { SizableText } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { useSelect, type SelectRow, type SelectRowGroup } from './SelectContext'
import { SelectRowView } from './SelectRowView'

type Entry = { heading: string } | { row: SelectRow; isStart: boolean }

/**
 * Two sections may share a title, so a heading's key needs its position as well.
 */
const keyOf = (entry: Entry, at: number) => ('heading' in entry ? `${entry.heading}-${at}` : entry.row.key)

const drawEntry = (entry: Entry, { row }: { row: number }) =>
  'heading' in entry ? (
    <SizableText
      size="$headingXs"
      color="$textSubdued"
      px="$2"
      py="$1.5"
      mt={row > 0 ? '$2' : 0}
      $md={{ size: '$headingSm', py: '$2.5' }}
    >
      {entry.heading}
    </SizableText>
  ) : (
    <SelectRowView {...entry} />
  )

/** The keyboard begins at what is chosen, and else at the first row. */
function listEntries(groups: readonly SelectRowGroup[]): Entry[] {
  const rows = groups.flatMap((group) => group.rows)
  // With A disabled and nothing chosen, A, B, C start at B. A chosen row is taken even if it is
  // disabled. Without either, no entry is marked.
  const start = rows.find((row) => row.isChosen) ?? rows.find((row) => !row.disabled)
  return groups.flatMap(({ title, rows: members }) => [
    ...(title ? [{ heading: title }] : []),
    ...members.map((row) => ({ row, isStart: row === start })),
  ])
}

export function SelectList() {
  const { listGroups, title } = useSelect()
  const { md } = useMedia()
  const entries = listEntries(listGroups())
  // Counts headings too: a heading followed by A and B, with B chosen, gives 2.
  const start = entries.findIndex((entry) => 'isStart' in entry && entry.isStart)
  const box = useRef<View>(null)
  const list = useRef<WindowedRowsHandle>(null)
  // An effect event sees the `start` of the latest render without making the effect depend on it.
  const begin = useEffectEvent(() => {
    if (start > 0) list.current?.scrollToRow({ row: start, viewPosition: 0.5 })
    // The row may have to be drawn first.
    const timer = setTimeout(() =>
      hostElementOf(box)
        ?.querySelector<HTMLElement>('[role="radio"][tabindex="0"]')
        ?.focus({ preventScroll: true }),
    )
    // Handed back by the effect as its cleanup, so a list that goes away early doesn't take the
    // focus.
    return () => clearTimeout(timer)
  })
  // Also true when rows exist but all are disabled and none is chosen; the effect then waits until
  // a start appears.
  const isEmpty = start < 0
  // Once: items that change under the user's eyes move neither the list nor the focus.
  useEffect(() => (isEmpty ? undefined : begin()), [isEmpty])

  return (
    <YStack
      ref={box}
      role="radiogroup"
      aria-label={title}
      px="$3"
      pb="$2"
      $md={{ pb: '$3' }}
      onKeyDown={(event) => moveFocus(event, '[role="radio"]')}
    >
      <WindowedRows ref={list} items={entries} keyOf={keyOf} render={drawEntry} estimate={md ? 48 : 36} />
    </YStack>
  )
}
