import { readdirSync } from 'node:fs'
import ts from 'typescript'

/** The names of the fields that an operation takes and answers, also of those in records inside records. */
export interface Fields {
  takes: string[]
  answers: string[]
}

const folder = 'src/domain/operations/'

/** Reads the fields of all operations from their types, by method and path. */
export function readFields(): Record<string, Fields> {
  const files = readdirSync(folder).map(file => folder + file)
  // The types of a browser would take longer to read, and name the fields of uploaded files
  const program = ts.createProgram(files, { lib: ['lib.es2023.d.ts'] })
  // A type with a mistake has no fields, so the answers would lose them without a word. Only uploads may name a type that is missing here
  const mistakes = files.flatMap(file => program.getSemanticDiagnostics(program.getSourceFile(file)))
  for (const { file, messageText } of mistakes) if (!String(messageText).includes("'File'")) console.warn(`${file?.fileName}: ${messageText}`)
  const checker = program.getTypeChecker()

  /** `seen` ends the search in records that hold others of their own type. */
  function namesIn(type: ts.Type, seen = new Set<ts.Type>()): string[] {
    if (seen.has(type)) return []
    seen.add(type)
    const listed = type.getNumberIndexType() ?? type.getStringIndexType()
    if (listed) return namesIn(listed, seen)
    if (type.isUnion()) return type.types.flatMap(one => namesIn(one, seen))
    if (!(type.flags & (ts.TypeFlags.Object | ts.TypeFlags.Intersection))) return []
    return type.getProperties().flatMap(field => [field.name, ...namesIn(checker.getTypeOfSymbol(field), seen)])
  }

  function typeOf(operation: ts.Symbol, side: keyof Fields) {
    const field = checker.getTypeOfSymbol(operation).getProperty(side)
    return field ? checker.getTypeOfSymbol(field) : checker.getUndefinedType()
  }

  const module = checker.getSymbolAtLocation(program.getSourceFile('src/domain/operation.ts')!)!
  const operations = checker.getDeclaredTypeOfSymbol(checker.tryGetMemberInModuleExports('Operations', module)!).getProperties()
  return Object.fromEntries(operations.map(operation => {
    const taken = typeOf(operation, 'takes')
    return [operation.name, {
      // A plain text arrives as `{ text }`
      takes: ['pageNo', 'pageSize', ...checker.isTypeAssignableTo(taken, checker.getStringType()) ? ['text'] : namesIn(taken)],
      answers: ['records', 'total', 'pages', ...namesIn(typeOf(operation, 'answers'))],
    }]
  }))
}
