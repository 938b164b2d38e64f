import { useEffect, useRef, useState } from 'react'
import { moveFocus } from '../form/moveFocus'
import { WindowedRows, type WindowedRowsHandle } from '../list/WindowedRows'
import { SizableText } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { useSelect, type SelectRow } from './SelectContext'
import { SelectRowView } from './SelectRowView'

type Entry = SelectRow | { heading: string }

const keyOf = (entry: Entry, at: number) => ('heading' in entry ? `${entry.heading}-${at}` : entry.key)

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
    <SelectRowView row={entry} />
  )

export function SelectList() {
  const { listGroups, title } = useSelect()
  const { md } = useMedia()
  const [entries] = useState(() =>
    listGroups().flatMap(({ title: heading, rows }): Entry[] => [...(heading ? [{ heading }] : []), ...rows]),
  )
  const list = useRef<WindowedRowsHandle>(null)
  useEffect(() => {
    const row = entries.findIndex((entry) => 'isChosen' in entry && entry.isChosen)
    if (row > 0) list.current?.scrollToRow({ row, viewPosition: 0.5 })
  }, [entries])

  return (
    <YStack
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
