import {
  useCallback,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  type ReactNode,
  type Ref,
} from 'react'
import { Stack } from '../primitives/stacks'
import { DrawnPart, type ListPart } from './ListPart'
import { listSections, type ItemOf, type ListSection, type SectionRow } from './listSections'
import { LongList, type LongListProps } from './LongList'
import type { RowTarget } from './createRowWindow'
import type { WindowedRowsHandle } from './WindowedRows'

export type SectionListHandle = {
  /** To a row, counted from its section's header. */
  scrollToLocation: (
    target: Omit<RowTarget, 'row' | 'beneathRow'> & { sectionIndex?: number; itemIndex?: number },
  ) => void
}

type SectionInfo<Section> = { section: Section; index: number }

export type SectionListProps<Section extends ListSection> = LongListProps & {
  sections: readonly Section[]
  renderItem: (info: { item: ItemOf<Section>; index: number; section: Section }) => ReactNode
  renderSectionHeader?: (info: SectionInfo<Section>) => ReactNode
  renderSectionFooter?: (info: SectionInfo<Section>) => ReactNode
  keyExtractor?: (item: ItemOf<Section>, index: number) => string
  ItemSeparatorComponent?: ListPart
  /** Between sections, some space unless told otherwise. */
  SectionSeparatorComponent?: ListPart
  /** Keeps the header of the section that is read in sight. */
  stickySectionHeadersEnabled?: boolean
  /** The row that the list opens at, headers counted. */
  initialScrollIndex?: number
  ref?: Ref<SectionListHandle>
}

const gap = <Stack height="$5" />

/** A list of any length whose rows stand in sections. */
export function SectionList<Section extends ListSection>(props: SectionListProps<Section>) {
  const {
    sections,
    renderItem,
    renderSectionHeader,
    renderSectionFooter,
    keyExtractor,
    ItemSeparatorComponent,
    SectionSeparatorComponent = gap,
    stickySectionHeadersEnabled = false,
    initialScrollIndex = 0,
    ref,
    ...list
  } = props
  const hasFooters = Boolean(renderSectionFooter)
  const hasSeparators = Boolean(SectionSeparatorComponent)
  const items = useMemo(
    () => listSections(sections, { hasFooters, hasSeparators }),
    [sections, hasFooters, hasSeparators],
  )
  const headers = useMemo(() => items.flatMap(({ kind }, row) => (kind === 'header' ? [row] : [])), [items])

  const rows = useRef<WindowedRowsHandle>(null)
  useImperativeHandle(ref, () => ({
    scrollToLocation: ({ sectionIndex = 0, itemIndex = 0, ...target }) => {
      const header = headers[sectionIndex] ?? 0
      const beneathRow = stickySectionHeadersEnabled && itemIndex > 0 ? header : undefined
      rows.current?.scrollToRow({ ...target, row: header + itemIndex, beneathRow })
    },
  }))
  const start = useRef(initialScrollIndex)
  useLayoutEffect(() => {
    if (start.current > 0) rows.current?.scrollToRow({ row: start.current })
  }, [])

  const keyOf = (row: SectionRow<Section>) => {
    const section = row.section.key ?? row.sectionIndex
    if (row.kind !== 'item') return `${row.kind}-${section}`
    return `${section}-${keyExtractor?.(row.item, row.index) ?? row.index}`
  }
  const render = useCallback(
    (row: SectionRow<Section>) => {
      const { section, sectionIndex: index } = row
      if (row.kind === 'item') {
        return (
          <>
            {renderItem({ item: row.item, index: row.index, section })}
            {!row.isLast && <DrawnPart part={ItemSeparatorComponent} />}
          </>
        )
      }
      if (row.kind === 'separator') return <DrawnPart part={SectionSeparatorComponent} />
      const renderEnd = row.kind === 'header' ? renderSectionHeader : renderSectionFooter
      return renderEnd?.({ section, index })
    },
    [renderItem, renderSectionHeader, renderSectionFooter, ItemSeparatorComponent, SectionSeparatorComponent],
  )

  return (
    <LongList
      {...list}
      rowsRef={rows}
      items={items}
      keyOf={keyOf}
      render={render}
      stickyRows={stickySectionHeadersEnabled ? headers : undefined}
    />
  )
}
