import { trixTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';

import { measure } from './measure';

// A phone reads a view each time it asks for its table, several times a second when much happens.
measure('reading the view of a trix table', 1, () => roomView.parse(trixTable));
