type Field = { name: string; type: string }

/** A struct has fields, a list has items, and what has neither is a plain value. */
export type TypeShape = {
  name: string
  fields?: { name: string; type: TypeShape }[]
  item?: TypeShape
  /** Of a list that says it. */
  length?: number
}

/** Reads each type once. With a long name and many values, looking it up for each value would take minutes. */
export function createTypeReader(types: Map<string, Field[]>): (name: string) => TypeShape {
  const shapes = new Map<string, TypeShape>()
  return function read(name) {
    const known = shapes.get(name)
    if (known) return known
    const shape: TypeShape = { name }
    // Before its fields are read: a type may contain itself.
    shapes.set(name, shape)
    const fields = types.get(name)
    const [, item, length] = /^(.*)\[(\d*)\]$/.exec(name) ?? []
    if (fields) shape.fields = fields.map((field) => ({ name: field.name, type: read(field.type) }))
    else if (item !== undefined) {
      shape.item = read(item)
      if (length) shape.length = Number(length)
    }
    return shape
  }
}
