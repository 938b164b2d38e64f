import type { ColorValue } from '@components/index'
import { LetterAvatar, type LetterAvatarProps } from './LetterAvatar'

/** Quiet in both themes, and dark enough for a white letter. */
const tints: readonly ColorValue[] = [
  '#3f7a6a',
  '#4a6fa5',
  '#7a62a3',
  '#a0566f',
  '#9a6236',
  '#5f7a35',
  '#3a7a8c',
  '#6b6f7d',
]

const tintOf = (name: string) => {
  const sum = [...name].reduce((total, letter) => (total * 31 + (letter.codePointAt(0) ?? 0)) % 9973, 0)
  return tints[sum % tints.length]
}

/** Stands in for a picture that there isn't: the first letter, on a colour that goes with the name. */
export const NameAvatar = ({ name, ...props }: Omit<LetterAvatarProps, 'letter'> & { name: string }) => (
  <LetterAvatar letter={[...name.trim()][0]} bg={tintOf(name)} color="#ffffff" {...props} />
)
