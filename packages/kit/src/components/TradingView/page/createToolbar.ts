type Choice<Value> = { label: string; value: Value }

const createButton = (label: string, role: string) => {
  const button = document.createElement('button')
  button.type = 'button'
  button.textContent = label
  button.setAttribute('role', role)
  return button
}

/** A row of buttons, of which one is on. */
export const createSingleChoice = <Value>({
  choices,
  chosen,
  onChoose,
}: {
  choices: readonly Choice<Value>[]
  chosen: Value
  onChoose: (value: Value) => void
}): HTMLElement => {
  const group = document.createElement('div')
  group.setAttribute('role', 'radiogroup')
  const buttons = choices.map(({ label, value }) => {
    const button = createButton(label, 'radio')
    button.addEventListener('click', () => {
      if (button.ariaChecked === 'true') return
      for (const other of buttons) other.ariaChecked = String(other === button)
      onChoose(value)
    })
    button.ariaChecked = String(value === chosen)
    return button
  })
  group.append(...buttons)
  return group
}

/** A row of buttons, each on or off. */
export const createSwitches = ({
  names,
  on,
  onSwitch,
}: {
  names: readonly string[]
  on: readonly string[]
  onSwitch: (name: string, isOn: boolean) => void
}): HTMLElement => {
  const group = document.createElement('div')
  group.setAttribute('role', 'group')
  group.append(
    ...names.map((name) => {
      const button = createButton(name, 'switch')
      button.ariaChecked = String(on.includes(name))
      button.addEventListener('click', () => {
        const isOn = button.ariaChecked !== 'true'
        button.ariaChecked = String(isOn)
        onSwitch(name, isOn)
      })
      return button
    }),
  )
  return group
}
