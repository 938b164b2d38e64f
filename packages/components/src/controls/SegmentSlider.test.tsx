import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { SegmentSlider } from './SegmentSlider'

test('a finger is drawn to the marks, and the keyboard gets away from them', () => {
  const onChange = vi.fn()
  render(<SegmentSlider value={50} segments={4} onChange={onChange} />)
  const slider = screen.getByRole('slider')
  fireEvent.change(slider, { target: { value: '51' } })
  fireEvent.pointerDown(slider)
  fireEvent.change(slider, { target: { value: '74' } })
  expect(onChange.mock.calls.flat()).toEqual([51, 75])
})
