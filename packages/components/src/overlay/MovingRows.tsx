import { Component, createRef, type PropsWithChildren } from 'react'
import type { View } from 'react-native'
import { Stack } from '../primitives/stacks'
import { hostElementOf } from './hostElementOf'

/** Whoever is about to press sees a row move, and holds back, only after this long. */
const reactionMs = 500
/** By less than this, and the finger still meets what it was meant for. */
const mostMoved = 12

const rowMark = '[data-row]'
const pressable = 'button, a, [role=button], [tabindex="0"]'

/** A row of a long list or, where none is marked, the button itself. */
const findPart = (element: Element) =>
  element.closest<HTMLElement>(rowMark) ?? element.closest<HTMLElement>(pressable)

/** By its key: what is confirmed leaves its section, and is drawn anew there. */
const identify = (part: HTMLElement, keys: readonly string[]) => keys[Number(part.dataset.row)] ?? part

type MovingRowsProps = PropsWithChildren<{ /** One for each row. */ keys: readonly string[] }>

/**
 * Around a list whose rows have buttons that act at once. When a row comes or goes, by a press or by itself, others take the
 * places where one was about to be pressed. Presses on those then count for nothing until the user pauses.
 */
export class MovingRows extends Component<MovingRowsProps> {
  private readonly list = createRef<View>()
  /** Where the user saw the rows before they began to move. */
  private places = new Map<string | HTMLElement, number>()
  private restsAt = 0

  override componentDidMount() {
    window.addEventListener('click', this.judge, { capture: true })
  }

  override componentWillUnmount() {
    window.removeEventListener('click', this.judge, { capture: true })
  }

  /** Afterwards nobody could tell any more: no hook runs before the page is changed. */
  override getSnapshotBeforeUpdate({ keys }: MovingRowsProps): boolean {
    const isMoving = keys.some((key, index) => key !== this.props.keys[index])
    if (isMoving && performance.now() > this.restsAt) this.notePlaces(keys)
    return isMoving
  }

  override componentDidUpdate(_props: MovingRowsProps, _state: unknown, isMoving: boolean) {
    if (!isMoving) return
    this.restsAt = Infinity
    // A busy phone shows late where they lie now.
    requestAnimationFrame(() => requestAnimationFrame(() => (this.restsAt = performance.now() + reactionMs)))
  }

  private notePlaces(keys: readonly string[]) {
    this.places.clear()
    const elements = hostElementOf(this.list)?.querySelectorAll(`${rowMark}, ${pressable}`) ?? []
    for (const part of new Set([...elements].map(findPart))) {
      if (part) this.places.set(identify(part, keys), part.getBoundingClientRect().top)
    }
  }

  private liesWhereItWas(pressed: Element): boolean {
    const part = findPart(pressed)
    if (!part) return false
    const place = this.places.get(identify(part, this.props.keys)) ?? Infinity
    return Math.abs(part.getBoundingClientRect().top - place) < mostMoved
  }

  private readonly judge = (event: MouseEvent) => {
    // Enter and Space click, too, but on what has the focus.
    if (event.detail === 0 || event.timeStamp > this.restsAt) return
    if (!(event.target instanceof Element && hostElementOf(this.list)?.contains(event.target))) return
    if (this.liesWhereItWas(event.target)) return
    event.stopPropagation()
    event.preventDefault()
    this.restsAt = Math.max(this.restsAt, event.timeStamp + reactionMs)
  }

  override render() {
    return (
      <Stack ref={this.list} display="contents">
        {this.props.children}
      </Stack>
    )
  }
}
