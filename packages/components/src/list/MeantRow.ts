import { Component, type RefObject } from 'react'

/** Whoever is about to press sees a row move, and holds back, only after this long. */
const reactionMs = 500

/** Where the rows lay until others came or went. */
type Picture = { places: { row: Element; top: number; bottom: number }[]; endsAt: number }

type MeantRowProps = { box: RefObject<HTMLElement | null>; items: readonly unknown[] }

/**
 * Stands in a list, and hands each press to the row that lay beneath the finger when its user decided to press. A payment
 * that arrives just then would have them open its neighbour. Where that row has gone, its neighbour takes no press.
 */
export class MeantRow extends Component<MeantRowProps> {
  private pictures: Picture[] = []
  private typedAt = -Infinity

  override componentDidMount() {
    window.addEventListener('click', this.judge, { capture: true })
    window.addEventListener('input', this.noteTyping, { capture: true })
    document.addEventListener('scroll', this.forget, { capture: true, passive: true })
  }

  override componentWillUnmount() {
    window.removeEventListener('click', this.judge, { capture: true })
    window.removeEventListener('input', this.noteTyping, { capture: true })
    document.removeEventListener('scroll', this.forget, { capture: true })
  }

  /** Only here do the rows still lie where the user sees them. */
  override getSnapshotBeforeUpdate(former: MeantRowProps): Picture | null {
    const { box, items } = this.props
    if (former.items === items || former.items.length === 0 || document.hidden) return null
    // Whoever searches presses what the last letter brings.
    if (performance.now() - this.typedAt < reactionMs) return null
    const rows = [...(box.current?.querySelectorAll(':scope > [data-row]') ?? [])]
    const places = rows.map((row) => {
      const { top, bottom } = row.getBoundingClientRect()
      return { row, top, bottom }
    })
    return { places, endsAt: Infinity }
  }

  override componentDidUpdate(_props: MeantRowProps, _state: unknown, picture: Picture | null) {
    if (!picture) return
    const now = performance.now()
    this.pictures = [...this.pictures.filter(({ endsAt }) => endsAt > now), picture]
    // A busy phone shows late where they lie now.
    requestAnimationFrame(() =>
      requestAnimationFrame(() => (picture.endsAt = performance.now() + reactionMs)),
    )
  }

  override render() {
    return null
  }

  private noteTyping = () => {
    this.typedAt = performance.now()
    this.pictures = []
  }

  /** What is scrolled was looked at anew. */
  private forget = ({ target }: Event) => {
    if (target instanceof Node && target.contains(this.props.box.current)) this.pictures = []
  }

  private judge = (event: MouseEvent) => {
    const { target, clientX, clientY, detail, timeStamp, isTrusted } = event
    // Enter and Space click, too, but on what has the focus.
    if (!isTrusted || detail === 0) return
    if (!(target instanceof Node && this.props.box.current?.contains(target))) return
    const seen = this.pictures.find(({ endsAt }) => timeStamp <= endsAt)
    const meant = seen?.places.find(({ top, bottom }) => top <= clientY && clientY < bottom)
    if (!meant || meant.row.contains(target)) return
    // What came in the place of one that went is mostly the same under another name, such as a payment that was confirmed.
    if (!meant.row.isConnected && !seen?.places.some(({ row }) => row.contains(target))) return
    event.stopPropagation()
    event.preventDefault()
    const y = clientY + meant.row.getBoundingClientRect().top - meant.top
    const button = document.elementFromPoint(clientX, y)
    if (!button || !meant.row.contains(button)) return
    const press = { bubbles: true, cancelable: true, detail, clientX, clientY: y }
    button.dispatchEvent(new MouseEvent('click', press))
  }
}
