import './shell/tasks';
import './shell/start';
