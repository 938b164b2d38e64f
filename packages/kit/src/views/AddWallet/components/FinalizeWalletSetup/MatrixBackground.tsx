/*
 * Draws rows of random characters behind other content, hidden from screen readers. The strings
 * are made in an effect and kept in state, so the first render is empty and each tick replaces all
 * rows at once.
 */
import { useEffect, useState } from 'react'
import { SizableText, wantsLessMotion, YStack } from '@components/index'

type MatrixBackgroundProps = {
  lineCount?: number
  charsPerLine?: number
  /** In milliseconds. */
  updateInterval?: number
  characterSet?: string
}

/** Lines of random characters that change all the time. */
export function MatrixBackground({
  lineCount = 30,
  charsPerLine = 60,
  updateInterval = 200,
  characterSet = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789',
}: MatrixBackgroundProps) {
  const [lines, setLines] = useState<string[]>([])
  useEffect(() => {
    // `Math.random()` stays below 1, so the index stays inside the set: of 36 characters, 0.999
    // picks number 35, the last.
    const pick = () => characterSet[Math.floor(Math.random() * characterSet.length)]
    const draw = () =>
      setLines(Array.from({ length: lineCount }, () => Array.from({ length: charsPerLine }, pick).join('')))
    draw()
    // The one draw above stays as a still picture.
    if (wantsLessMotion()) return undefined
    const timer = setInterval(draw, updateInterval)
    return () => clearInterval(timer)
  }, [lineCount, charsPerLine, updateInterval, characterSet])

  return (
    <YStack aria-hidden alignItems="center">
      {lines.map((line, index) => (
        <SizableText
          key={index}
          fontFamily="$monoRegular"
          letterSpacing={2}
          whiteSpace="pre"
          userSelect="none"
        >
          {line}
        </SizableText>
      ))}
    </YStack>
  )
}
