/*
 * Drives the slider through its native input with change, pointer and touch events, and checks
 * which values are told to onChange. The cases cover snapping, touches that turn out to be
 * scrolling, and living beside a pull-to-refresh control.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { RefreshControl } from '../page/RefreshControl'
import { SegmentSlider } from './SegmentSlider'

test('a finger is drawn to the marks, and the keyboard gets away from them', () => {
  const onChange = vi.fn()
  render(<SegmentSlider value={50} segments={4} onChange={onChange} />)
  const slider = screen.getByRole('slider')
  // No pointer is down, so 51 is told as it is, although the mark at 50 is near.
  fireEvent.change(slider, { target: { value: '51' } })
  fireEvent.pointerDown(slider)
  // With four segments, 74 is 0.01 of the range from the mark at 75 and snaps to it.
  fireEvent.change(slider, { target: { value: '74' } })
  expect(onChange.mock.calls.flat()).toEqual([51, 75])
})

test('a finger that only scrolls the page across it changes nothing', () => {
  const onChange = vi.fn()
  render(<SegmentSlider value={0} onChange={onChange} />)
  const slider = screen.getByRole('slider')
  const touch = (value: string) => {
    fireEvent.pointerDown(slider, { pointerType: 'touch', clientX: 100, clientY: 100 })
    fireEvent.change(slider, { target: { value } })
  }
  touch('55')
  // This goes 8 sideways and 20 up, so the value isn't accepted, and the cancel then gives it
  // back.
  fireEvent.pointerMove(slider, { pointerType: 'touch', clientX: 108, clientY: 80 })
  fireEvent.pointerCancel(slider)
  touch('55')
  fireEvent.pointerUp(slider, { pointerType: 'touch', clientX: 100, clientY: 200 })
  expect(onChange).not.toHaveBeenCalled()
  expect(slider).toHaveProperty('value', '0')

  touch('60')
  // Going 20 sideways against 4 down settles it as a drag. The later release far below can't take
  // 60 back.
  fireEvent.pointerMove(slider, { pointerType: 'touch', clientX: 120, clientY: 104 })
  fireEvent.pointerUp(slider, { clientX: 120, clientY: 160 })
  touch('70')
  // A release 4 from the start is a tap and counts.
  fireEvent.pointerUp(slider, { clientX: 100, clientY: 104 })
  expect(onChange.mock.calls.flat()).toEqual([60, 70])
})

test('a finger on it that strays downwards doesn’t draw the page down', () => {
  render(
    <div>
      <RefreshControl refreshing={false} />
      <p>Available</p>
      <SegmentSlider value={0} />
    </div>,
  )
  // fireEvent returns false when a handler has called preventDefault, so true means that the move
  // was left to the slider.
  const isLeftAlone = (element: HTMLElement) => {
    fireEvent.touchStart(element, { touches: [{ clientY: 100 }] })
    return fireEvent.touchMove(element, { touches: [{ clientY: 120 }] })
  }
  expect([screen.getByText('Available'), screen.getByRole('slider')].map(isLeftAlone)).toEqual([false, true])
})
