export type ListSection = { data: readonly unknown[]; key?: string }
export type ItemOf<Section extends ListSection> = Section['data'][number]

/** A section list's rows in one line: headers, items and footers of all sections. */
export type SectionRow<Section extends ListSection> = { section: Section; sectionIndex: number } & (
  | { kind: 'header' | 'footer' | 'separator' }
  | { kind: 'item'; item: ItemOf<Section>; index: number; isLast: boolean }
)

type Parts = { hasFooters: boolean; hasSeparators: boolean }

/** Each section begins with its header's row, also where headers aren't drawn: places are counted from there. */
export function listSections<Section extends ListSection>(
  sections: readonly Section[],
  { hasFooters, hasSeparators }: Parts,
): SectionRow<Section>[] {
  return sections.flatMap((section, sectionIndex) => {
    const place = { section, sectionIndex }
    const rows: SectionRow<Section>[] = [{ ...place, kind: 'header' }]
    section.data.forEach((item, index) =>
      rows.push({ ...place, kind: 'item', item, index, isLast: index === section.data.length - 1 }),
    )
    if (hasFooters) rows.push({ ...place, kind: 'footer' })
    if (hasSeparators && sectionIndex < sections.length - 1) rows.push({ ...place, kind: 'separator' })
    return rows
  })
}
