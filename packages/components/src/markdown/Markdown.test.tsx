import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { FormatHyperlinkText } from '../content/FormatHyperlinkText'
import { Markdown } from './Markdown'

const hostile =
  'a <img src=x onerror=alert(1)> b\n\n<script>alert(1)</script>\n\n<iframe src="https://a.test"></iframe>'

test('markup of a text never becomes part of the page', () => {
  const { container } = render(
    <>
      <Markdown>{`**bold** &amp; ${hostile}`}</Markdown>
      <FormatHyperlinkText>{hostile}</FormatHyperlinkText>
    </>,
  )
  expect(container.querySelector('img, script, iframe')).toBeNull()
  expect(container.querySelector('strong')?.textContent).toBe('bold')
  expect(container.textContent).toContain('bold & a  b')
})

test('links are found in both ways of writing them', () => {
  render(
    <FormatHyperlinkText>
      {'See <a target="_blank" href="https://a.test/?b=1">the rules</a> or [the list](https://b.test).'}
    </FormatHyperlinkText>,
  )
  expect(screen.getAllByRole('link').map((link) => link.textContent)).toEqual(['the rules', 'the list'])
})
