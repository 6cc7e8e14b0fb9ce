import { installPackages, stay } from './prepare.mjs'

installPackages()
stay('tsx', ['watch', '--include', 'server/**/*.ts', '--include', 'src/domain/**/*.ts', 'server/main.ts', '--dev'])
